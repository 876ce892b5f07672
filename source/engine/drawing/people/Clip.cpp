/*
 * Reads a JSON clip into curves once, then builds a pose from them for whatever moment is asked.
 * The constructor runs Reader, which fills curves_ and hands out Tracks, indices into it; Sample
 * runs Sampler, which reads those Tracks and leaves the clip unchanged. A bone needs its parent
 * placed first, so the pose grows from the hips outwards. Limbs with a goal are solved by
 * BentLimb, the others swing from their turns.
 */
#include "engine/drawing/people/Clip.h"

#include "engine/drawing/ModelLibrary.h"
#include "engine/values/Format.h"

#include <glm/gtc/quaternion.hpp>

#include <algorithm>

namespace engine {

const Posture plainPosture;

namespace {
const Vector3 mirror(-1, 1, 1);

/*  How the four limbs reach. Places and directions are those of the right side.  */
struct LimbKind {
    Joint upper, lower, end;
    std::string_view reach, bend;
    Vector3 held;      /* in the end joint's space: what reaches the goal */
    Vector3 usualBend; /* where knee and elbow point, if the clip does not say it */
    float hinge;
    bool left;
};
// Clip::limbs_ has the same order, and both are walked with one index. Left rows hold values of
// the right side too; Reach multiplies them by mirror.
const std::array<LimbKind, 4> limbKinds{{
    {Joint::LegR, Joint::ShinR, Joint::FootR, "reach.footR", "kneeR", {0, -0.08f, 0}, {0.12f, 0.1f, 1}, 1, false},
    {Joint::LegL, Joint::ShinL, Joint::FootL, "reach.footL", "kneeL", {0, -0.08f, 0}, {0.12f, 0.1f, 1}, 1, true},
    {Joint::ArmR, Joint::ForeR, Joint::HandR, "reach.handR", "elbowR", heldInHand, {0.35f, -0.5f, -1}, -1, false},
    {Joint::ArmL, Joint::ForeL, Joint::HandL, "reach.handL", "elbowL", heldInHand, {0.35f, -0.5f, -1}, -1, true},
}};

std::string OnRight(std::string_view name) { return std::string(name.substr(0, name.size() - 1)) + 'R'; }
}

/*  Reads the tracks of a file into curves.  */
struct Clip::Reader {
    Clip& clip;
    const Json& tracks;
    const Json& things;
    // names[i] belongs to curves_[i]. ReadAll fills both in step; curves that StandAtRest adds
    // have no name, so it may only run after ReadAll.
    std::vector<std::string_view> names;

    void ReadAll() {
        for (const auto& [name, rows] : tracks.Members()) {
            try {
                clip.curves_.push_back(ReadTrack(name, rows));
            } catch (const JsonError& error) { throw JsonError(Format("track \"{0}\": {1}", name, error.what())); }
            names.push_back(name);
        }
    }

    // The name decides what a row holds after its time: a place and three angles for hips, things
    // and reaches, a direction for elbows and knees, one value for the eyes, three angles for
    // other joints. A "hips" row thus has 7 numbers.
    SmoothCurve ReadTrack(std::string_view name, const Json& rows) const {
        const bool reaches = name.starts_with("reach.");
        const bool points = name.starts_with("elbow") || name.starts_with("knee");
        const bool moves = reaches || name == "hips" || things.Has(name);
        if (!points && !moves && !FindJoint(name)) throw JsonError("there is no such joint or thing");
        const size_t values = moves ? 6 : name == "eyes" ? 1 : 3;
        for (const Json& row : rows.Elements())
            if (row.Size() != values + 1) throw JsonError(Format("each key needs a time and {0} values", values));
        if (points || name == "eyes") return SmoothCurve::Read(rows, clip.length_);
        return ReadTurns(rows, values - 3);
    }

    /*  Angles become quaternions, each with the sign nearer to the one before.  */
    SmoothCurve ReadTurns(const Json& rows, size_t first) const {
        std::vector<float> numbers;
        Turn last(0, 0, 0, 0);
        for (const Json& row : rows.Elements()) {
            for (size_t i = 0; i <= first; ++i) numbers.push_back(row[i].Float());
            Turn turn = TurnOf({row[first + 1].Float(), row[first + 2].Float(), row[first + 3].Float()});
            // A quaternion and its negative are the same turn, but interpolating between opposite
            // signs would go the long way round. last begins as zero, so the first key keeps its
            // sign.
            if (glm::dot(turn, last) < 0) turn = -turn;
            last = turn;
            numbers.insert(numbers.end(), {turn.x, turn.y, turn.z, turn.w});
        }
        return SmoothCurve(numbers, static_cast<int>(first) + 4, clip.length_);
    }

    Track Own(std::string_view name) const {
        const auto found = std::find(names.begin(), names.end(), name);
        if (found == names.end()) return {};
        return {static_cast<int>(found - names.begin()), false};
    }
    /*  A left track that is missing is the right one, mirrored.  */
    Track Find(std::string_view name) const {
        const Track own = Own(name);
        if (own || !name.ends_with('L')) return own;
        return {Own(OnRight(name)).curve, true};
    }

    int FindFrame(std::string_view name) const {
        // Joints take the numbers below jointCount and things follow from there; Sampler::Frame
        // undoes this. A joint wins over a thing of the same name.
        if (const std::optional<Joint> joint = FindJoint(name)) return static_cast<int>(*joint);
        for (size_t i = 0; i < clip.things_.size(); ++i)
            if (clip.things_[i].name == name) return static_cast<int>(jointCount + i);
        throw JsonError(Format("\"in\" names \"{0}\", which is no joint and no thing", name));
    }

    Limb ReadLimb(const LimbKind& kind, const Json& frames) {
        Limb limb;
        const std::string_view upper = NameOf(kind.upper);
        // A left limb with its own turns for the upper joint, but no reach of its own, must not
        // take over the mirrored reach of the right one: it swings.
        if (Own(kind.reach) || !Own(upper)) limb.reach = Find(kind.reach);
        // This leans on the order of Joint: limbs from LegR onwards stand if they have no turns
        // either, own or mirrored. The others fall back to Swing.
        if (!limb.reach && kind.end >= Joint::LegR && !Find(upper)) limb.reach = StandAtRest(kind.left);
        limb.bend = Find(kind.bend);
        const std::string_view end = NameOf(kind.end);
        const Json& frame = frames.Has(end) ? frames[end] : frames[OnRight(end)];
        if (frame.IsText()) limb.frame = FindFrame(frame.Text());
        return limb;
    }

    /*  Feet without a movement of their own stand, so nobody slides while the hips sway.  */
    Track StandAtRest(bool left) {
        // Time 0, a place, then the unit turn as x, y, z, w: the layout that ReadTurns makes for a
        // reach. The x is that of the right foot, and the mirrored Track negates it for the left.
        const std::array<float, 8> row{0, (*clip.skeleton_)[Joint::FootR].rest.x, 0, 0, 0, 0, 0, 1};
        clip.curves_.push_back(SmoothCurve(row, 7));
        return {static_cast<int>(clip.curves_.size()) - 1, left};
    }

    void ReadThing(const std::string& name, const Json& thing, ModelLibrary& models) {
        if (clip.things_.size() == Pose::mostThings) throw JsonError(Format("more than {0} things", Pose::mostThings));
        const Track track = Own(name);
        if (!track) throw JsonError(Format("thing \"{0}\" has no track", name));
        const std::optional<Joint> carrier = FindJoint(thing["in"].Text());
        if (thing.Has("in") && !carrier) throw JsonError(Format("thing \"{0}\" must be in a joint", name));
        const std::string recipe = thing.Has("use") ? thing["use"].Text() : clip.name_ + ' ' + name;
        if (thing.Has("shapes")) models.Add(recipe, thing);
        const Json& spin = thing["spin"];
        const Vector3 turns(spin[0].Float(), spin[1].Float(), spin[2].Float());
        clip.things_.push_back({name, models.Get(recipe), track, turns, carrier});
    }
};

Clip::Clip(std::string name, const Json& file, const Skeleton& skeleton, ModelLibrary& models)
    : name_(std::move(name))
    , skeleton_(&skeleton)
    , length_(file["length"].Float())
    , speed_(file["speed"].Float())
    , shift_(file["shift"].Float()) {
    // Checked before the curves are read: the length is their period, and Carry divides by it.
    if (length_ <= 0) throw JsonError("\"length\" must be above 0");
    Reader reader{*this, file["tracks"], file["things"], {}};
    reader.ReadAll();
    // Things come after the tracks, which they look up by name, and before the limbs, whose frames
    // may name them.
    for (const auto& [thing, entry] : file["things"].Members()) reader.ReadThing(thing, entry, models);
    for (size_t i = 0; i < jointCount; ++i) turns_[i] = reader.Find(NameOf(Joint(i)));
    for (size_t i = 0; i < limbs_.size(); ++i) limbs_[i] = reader.ReadLimb(limbKinds[i], file["in"]);
}

/*  Builds one pose, from the hips outwards.  */
struct Clip::Sampler {
    const Clip& clip;
    const Posture& posture;
    float now;
    float later; /* for mirrored tracks */
    Pose pose;

    void Read(Track track, float* values) const {
        clip.curves_[size_t(track.curve)].At(track.mirrored ? later : now, values);
    }
    Turn ReadTurn(Track track) const {
        if (!track) return noTurn;
        float v[4];
        Read(track, v);
        return TurnFrom(v, track.mirrored);
    }
    Vector3 ReadDirection(Track track) const {
        float v[3];
        Read(track, v);
        return {track.mirrored ? -v[0] : v[0], v[1], v[2]};
    }
    Bone ReadBone(Track track) const {
        float v[7];
        Read(track, v);
        return {{track.mirrored ? -v[0] : v[0], v[1], v[2]}, TurnFrom(v + 3, track.mirrored)};
    }
    // The curve blends the four numbers separately, so the result is brought back to length 1.
    // Turn takes w first, the curve has it last. Mirroring in x keeps turns about x and reverses
    // those about y and z: a yaw of 30 degrees becomes -30.
    static Turn TurnFrom(const float* v, bool mirrored) {
        const Turn turn = glm::normalize(Turn(v[3], v[0], v[1], v[2]));
        return mirrored ? Turn(turn.w, turn.x, -turn.y, -turn.z) : turn;
    }

    Bone Frame(int frame) const {
        if (frame < 0) return {};
        return size_t(frame) < jointCount ? pose.joints[size_t(frame)] : pose.things[size_t(frame) - jointCount].bone;
    }

    void Carry(size_t number) {
        const Prop& thing = clip.things_[number];
        const Bone outer = thing.carrier ? pose[*thing.carrier] : Bone{};
        const Bone own = ReadBone(thing.track);
        // A spin of 360 gives 90 degrees after a quarter of the loop. It comes last in the
        // product, so it turns the thing about its own axes.
        const Turn spin = TurnOf(thing.spin * (now / clip.length_));
        pose.things[number] = {thing.model.get(), {outer.Out(own.place), outer.turn * own.turn * spin}, thing.carrier};
    }

    void PlaceHips() {
        Bone& hips = pose[Joint::Hips];
        if (const Track track = clip.turns_[0]) hips = ReadBone(track);
        hips.place += (*clip.skeleton_)[Joint::Hips].at;
    }

    void Swing(Joint joint) {
        const Bone& parent = pose[ParentOf(joint)];
        const Turn turn = ReadTurn(clip.turns_[size_t(joint)]) * posture.turns[size_t(joint)];
        pose[joint] = {parent.Out((*clip.skeleton_)[joint].at), parent.turn * turn};
    }

    /*  Closed eyes sink into the head, where the closed lids wait.  */
    void PlaceEyes() {
        float closed = 0;
        if (const Track track = clip.turns_[size_t(Joint::Eyes)]) Read(track, &closed);
        const Bone& head = pose[Joint::Head];
        pose[Joint::Eyes] = {head.Out((*clip.skeleton_)[Joint::Eyes].at - Vector3(0, 0, 0.018f * closed)), head.turn};
    }

    void Move(const LimbKind& kind, const Limb& limb) {
        if (limb.reach)
            Reach(kind, limb);
        else
            for (const Joint joint : {kind.upper, kind.lower, kind.end}) Swing(joint);
    }

    void Reach(const LimbKind& kind, const Limb& limb) {
        const Skeleton& skeleton = *clip.skeleton_;
        const Vector3 side = kind.left ? mirror : Vector3(1);
        const Bone& parent = pose[ParentOf(kind.upper)];
        const Bone frame = Frame(limb.frame);
        const Bone goal = ReadBone(limb.reach);
        const Turn endTurn = frame.turn * goal.turn;

        const Vector3 from = parent.Out(skeleton[kind.upper].at);
        // held is the point that shall meet the goal, so the joint itself stays short of it. With
        // a foot's {0, -0.08, 0} and a level goal at height 0, the ankle is put at 0.08.
        const Vector3 to = frame.Out(goal.place) - endTurn * (kind.held * side);
        const Vector3 bend = parent.turn * (limb.bend ? ReadDirection(limb.bend) : kind.usualBend * side);
        const BentLimb bent(from, to, glm::length(skeleton[kind.lower].at), glm::length(skeleton[kind.end].at), bend,
                            kind.hinge);
        pose[kind.upper] = bent.upper;
        pose[kind.lower] = bent.lower;
        // The end hangs on the solved lower bone instead of on "to", so the limb stays in one
        // piece if the goal is too far away. Its turn is still that of the goal.
        pose[kind.end] = {pose[kind.lower].Out(skeleton[kind.end].at), endTurn};
    }
};

Pose Clip::Sample(double loops, const Posture& posture) const {
    // Whole loops are taken off in double, before the cast, so the phase stays fine after many of
    // them. Negative counts work too: -0.25 gives 0.75.
    const auto phase = static_cast<float>(loops - std::floor(loops));
    // With length 1.2, shift 0.5 and phase 0.75 the two times are 0.9 and 1.5. The second may pass
    // the end of the loop; the curves were given length_ as their period.
    Sampler sampler{*this, posture, phase * length_, (phase + shift_) * length_, {}};
    // Things without a carrier need no joint and come first, since a hand may reach into their
    // space. Carried ones wait until their joints are placed.
    for (size_t i = 0; i < things_.size(); ++i)
        if (!things_[i].carrier) sampler.Carry(i);
    sampler.PlaceHips();
    for (const Joint joint : {Joint::Spine, Joint::Chest, Joint::Head}) sampler.Swing(joint);
    sampler.PlaceEyes();
    for (size_t i = 0; i < limbs_.size(); ++i) sampler.Move(limbKinds[i], limbs_[i]);
    for (const Joint joint : {Joint::FingersR, Joint::FingersL}) sampler.Swing(joint);
    for (size_t i = 0; i < things_.size(); ++i)
        if (things_[i].carrier) sampler.Carry(i);
    return sampler.pose;
}

}
