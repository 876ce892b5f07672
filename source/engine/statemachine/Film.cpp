/*
 * Moves props along keyed paths and calls operations at set times. Play creates the props and
 * reads keys and calls; OnUpdate adds the frame's time, lets Show place the props and then makes
 * the calls that are due. Keys and calls must be in order of time. Nothing here ends a film by
 * itself: Runs stays true after the last key until Stop.
 */
#include "engine/statemachine/Film.h"

#include "engine/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/objects/Operation.h"
#include "engine/objects/World.h"
#include "engine/time/Clock.h"

#include <algorithm>

namespace engine {

// At half the way Soft gives 0.5, Stop 0.75, Go 0.25 and Cut 0, since Cut holds the old place
// until the key's time has come.
float Film::Eased(Way way, float share) {
    switch (way) {
    case Way::Soft: return share * share * (3 - 2 * share);
    case Way::Stop: return 1 - (1 - share) * (1 - share);
    case Way::Go: return share * share;
    case Way::Cut: return share < 1 ? 0 : 1;
    case Way::Even: break;
    }
    return share;
}

void Film::Play(const Json& film) {
    Stop();
    for (const auto& [name, from] : film["things"].Members()) {
        SceneObject& object = World::Create(name, &GetObject());
        object.SetActive(false);
        if (from.Has("recipe")) {
            ModelInstance& thing = object.Add<ModelInstance>();
            thing.recipe.Set(from["recipe"].Text());
            if (from.Has("paint")) thing.paint.Read(from["paint"]);
        } else {
            object.Add<Camera>().fieldOfView.Set(from["camera"].Float());
        }
        Prop& thing = things_.emplace_back(Prop{&object, {}});
        for (const Json& key : from["path"].Elements()) {
            // A key is a list of time, place, angles and way. Without angles it has zeros, without
            // a way it is Even.
            Key& added = thing.path.emplace_back(Key{key[0].Float(), Vector3(0), Vector3(0), Way::Even});
            ReadJson(key[1], added.at);
            if (!key[2].IsNull()) ReadJson(key[2], added.turn);
            // Files write the way in small letters; "soft" becomes "Soft" to match the name in the
            // enum.
            if (!key[3].IsNull())
                ReadJson(Json(std::string(1, char(std::toupper(key[3].Text()[0]))) + key[3].Text().substr(1)),
                         added.way);
        }
        object.SetActive(true);
    }
    for (const Json& call : film["calls"].Elements()) calls_.push_back({call[0].Float(), call[1].Text()});
    runs_ = true;
    // Puts the props at their start without waiting for the first update.
    Show();
}

void Film::Stop() {
    for (const Prop& thing : things_)
        if (thing.object) thing.object->Destroy();
    things_.clear();
    calls_.clear();
    next_ = 0;
    time_ = 0;
    runs_ = false;
}

void Film::Show() {
    for (const Prop& thing : things_) {
        if (!thing.object || thing.path.empty()) continue;
        const auto after = std::ranges::find_if(thing.path, [this](const Key& key) { return key.time > time_; });
        const Key& to = after == thing.path.end() ? thing.path.back() : *after;
        // With keys at 0, 2 and 4, time 3 lies between the second and the third, at a share of
        // 0.5. Before the first key and after the last both ends are the same key, which gives
        // share 1.
        const Key& from = after == thing.path.begin() ? to : *(after - 1);
        const float share = to.time > from.time ? Eased(to.way, (time_ - from.time) / (to.time - from.time)) : 1;
        thing.object->transform.SetLocalPosition(Mix(from.at, to.at, share));
        thing.object->transform.SetLocalAngles(Mix(from.turn, to.turn, share));
    }
}

void Film::OnUpdate() {
    if (!runs_ || isPaused_) return;
    time_ += Clock::Current().FrameTime();
    Show();
    while (runs_ && next_ < calls_.size() && calls_[next_].time <= time_) {
        // The name is copied and next_ moved on before the call, because the operation may stop
        // this film or play another, which clears calls_. That is also why the loop asks runs_
        // again.
        const std::string name = calls_[next_++].operation;
        const Operation* const found = Operation::FindOn(GetObject(), name);
        if (!found)
            Log::Error("[Machines] the film of {0} calls {1}, which nobody there has", GetObject().Path(), name);
        if (found) Guard("[Machines] " + name, [found] { (*found)(); });
    }
}

}
