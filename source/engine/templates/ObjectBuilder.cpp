/*
 * Turns a tree of members into scene objects in small steps. The constructor flattens the tree
 * into parts_; Step then makes one object with its components at a time and, when all are there,
 * reads one setting at a time. Making a component only queues its settings in unread_, with
 * pointers into tree_, kept_ and parts_, so nothing in these may move or go before the queue is
 * done. Faults in members and settings become warnings with the file and the object's path, and
 * the building goes on.
 */
#include "engine/templates/ObjectBuilder.h"

#include "engine/interface/Placement.h"
#include "engine/interface/binding/Bindings.h"
#include "engine/objects/Layers.h"
#include "engine/objects/Operation.h"
#include "engine/objects/World.h"
#include "engine/templates/Members.h"
#include "engine/templates/TemplateLoader.h"
#include "engine/templates/UnknownComponent.h"

#include <charconv>

namespace engine {

// file_ is declared before tree_ in the class and is therefore ready when Fill gets it; the order
// of the two members must stay.
ObjectBuilder::ObjectBuilder(TemplateLoader& templates, std::string file, TemplateTree tree, Scene* scene)
    : templates_(templates)
    , file_(std::move(file))
    , tree_(templates.Fill(std::move(tree), file_))
    , scene_(scene)
    , serializer_(templates.lookups) {
    // Lets the reading of a setting come back to Find for references to objects.
    serializer_.Give<ObjectFinder>(*this);
    Collect(tree_, nullptr, false);
}

// Numbers the tree depth first. If the root has children A and B, and A has one child, the places
// are root 0, A 1, its child 2 and B 3; A then has begin 2 and end 3. The end of a part is thus
// the place of its next sibling, which Follow relies on.
void ObjectBuilder::Collect(const TemplateTree& tree, const Part* parent, bool isInWorld) {
    const bool isOfWorld = tree.members["world"].Flag(isInWorld);
    const size_t place = parts_.size();
    // The children keep a pointer to this part while more are added. That works because a deque
    // does not move its elements when it grows at the end.
    Part& part = parts_.emplace_back(Part{&tree, parent, isOfWorld, place + 1, place + 1});
    const bool isBelowCanvas = tree.members.Has("canvas");
    // A canvas itself still stands in the world, but what is below it belongs to the interface
    // unless it has a "world" of its own.
    for (const TemplateTree& child : tree.children) Collect(child, &part, isOfWorld && !isBelowCanvas);
    part.end = parts_.size();
}

bool ObjectBuilder::Step() {
    if (made_ < parts_.size())
        Make(parts_[made_++]);
    else if (read_ < unread_.size())
        Read(unread_[read_++]);
    // Asked after the step, so the call that does the last piece of work already returns false.
    return made_ < parts_.size() || read_ < unread_.size();
}

float ObjectBuilder::Progress() const {
    const auto share = [](size_t done, size_t all) {
        // A phase without work counts as done, which also avoids a division by zero.
        return all ? static_cast<float>(done) / static_cast<float>(all) : 1.0f;
    };
    // Objects fill the first half and settings the second: 5 of 10 objects give 0.25; all objects
    // and 30 of 40 settings give 0.875.
    return HasMadeObjects() ? (1 + share(read_, unread_.size())) / 2 : share(made_, parts_.size()) / 2;
}

// ------------------------------------------------------------------------------------------------------------- objects

void ObjectBuilder::Make(Part& part) {
    // The root's object stays null then, by which its children know that they are to become roots
    // of the scene.
    if (scene_ && !part.parent) return; // the scene itself
    const TemplateTree& tree = *part.tree;
    SceneObject* const parent = part.parent ? part.parent->object : nullptr;
    part.object = parent   ? &World::Create(tree.name, parent)
                  : scene_ ? &World::CreateIn(*scene_, tree.name)
                           : World::CreateTemplate(tree.name).release();
    SceneObject& object = *part.object;
    object.SetActive(tree.members["active"].Flag(true));
    if (parent) object.layer = parent->layer;
    // From weak to strong: the parent's layer, "Interface" if that is 0 and the part is not of the
    // world, then the part's own "layer". Find is negative for an unknown name, which ends as
    // layer 0.
    if (!part.isOfWorld && object.layer == 0) object.layer = std::max(Layers::Find("Interface"), 0);
    if (const Json* const layer = tree.members.Find("layer")) {
        const int number = Layers::Find(layer->Text());
        if (number < 0) Fault(part, "no layer " + layer->Write());
        object.layer = std::max(number, 0);
    }
    if (const Json* const tag = tree.members.Find("tag")) {
        if (!Layers::HasTag(tag->Text())) Fault(part, "no tag " + tag->Write());
        object.tag = tag->Text();
    }
    if (!part.isOfWorld) object.MakeRectangle();
    for (const auto& [member, value] : tree.members.Members()) SetPlace(part, member, value);

    Json bindings = Json::List();
    // The order matters: AddComponents fills the list with bindings that name components by their
    // place, and AddBindings puts the object's own behind them.
    AddByMembers(part);
    AddComponents(part, bindings);
    AddBindings(part, std::move(bindings));
}

void ObjectBuilder::SetPlace(const Part& part, std::string_view member, const Json& value) {
    // All members pass here, also those meant for components, so this is where a misplaced or
    // unknown name is noticed. "text" in the world is a fault, and so is "press" outside "bind"
    // and "wire", as it has only the kinds Event and Bound.
    const uint8_t kinds = Members::Of(member).kinds;
    const uint8_t here = part.isOfWorld ? Members::Thing : Members::Place | Members::Widget;
    if (!(kinds & (here | Members::Object)))
        return Fault(part, "\"" + std::string(member) + "\" means nothing in " +
                               (part.isOfWorld ? "the world" : "the interface"));
    try {
        SetPlaceMember(*part.object, member, value);
    } catch (const std::exception& error) { Fault(part, std::string(member) + ": " + error.what()); }
}

// ---------------------------------------------------------------------------------------------------------- components

void ObjectBuilder::AddByMembers(const Part& part) {
    // A member that is only bound makes its component too: with "text" in "bind" alone, there must
    // still be a Text to receive the value.
    const Json& members = part.tree->members;
    const Json& bound = members["bind"];
    uint32_t made = 0;
    for (const Json* const names : {&members, &bound})
        for (const auto& [member, value] : names->Members()) made |= Members::Of(member).makes;

    std::vector<Value> settings;
    const auto owners = Members::Owners();
    // Goes through the bits from the lowest, hence in the order of Owners, and stops when no
    // higher one is left. "text" and "button" give made = 2 + 8, so Text is added at 1 and Button
    // at 3.
    for (size_t at = 0; made >> at; ++at) {
        const std::string_view unless = owners[at].unless;
        // "chosen" alone makes a ToggleGroup. Beside "choices" that is skipped, and Choices takes
        // "chosen" as a shared member.
        if (!(made >> at & 1) || (!unless.empty() && (members.Has(unless) || bound.Has(unless)))) continue;
        settings.clear();
        // By takers, not makes, so that "ink" reaches both a Text and an Icon on the same object.
        for (const auto& [member, value] : members.Members())
            if (Members::Of(member).takers >> at & 1) settings.push_back({member, &value});
        Add(part, owners[at].component, settings);
    }
}

void ObjectBuilder::AddComponents(const Part& part, Json& bindings) {
    std::vector<Value> settings;
    for (const Json& component : part.tree->members["components"].Elements()) {
        settings.clear();
        for (const auto& [setting, value] : component.Members())
            if (setting != "is" && setting != "bind") settings.push_back({setting, &value});
        const Component* const made = Add(part, component["is"].Text(), settings);
        const auto& all = part.object->Components().Items();
        // Components made by members are there already, so the place on the object can differ from
        // the place in the "components" list. A binding needs the former.
        const auto place = std::find(all.begin(), all.end(), made) - all.begin();
        for (const auto& [setting, from] : component["bind"].Members()) {
            Json binding = from;
            binding.Set("member", setting);
            binding.Set("component", place);
            bindings.Add(std::move(binding));
        }
    }
}

void ObjectBuilder::AddBindings(const Part& part, Json bindings) {
    for (const auto& [member, from] : part.tree->members["bind"].Members()) {
        Json binding = from;
        binding.Set("member", member);
        // These two have components of their own; the rest share one Bindings component.
        if (member == "active")
            AddWith(part, "engine.BoundActive", "bind", std::move(binding));
        else if (member == "model")
            AddWith(part, "engine.BoundModel", "model", from["from"][0]);
        else
            bindings.Add(std::move(binding));
    }
    Json calls = Json::List();
    // Flattens the calls: "press": [["@1", "Open", 5]] becomes an entry with event "press", target
    // "@1", operation "Open" and with 5.
    for (const auto& [event, wired] : part.tree->members["wire"].Members())
        for (const Json& call : wired.Elements())
            calls.Add(Json::Map({{"event", event}, {"target", call[0]}, {"operation", call[1]}, {"with", call[2]}}));
    std::vector<Value> settings;
    // The queue points to this value until a later step reads it, so it must outlive this call.
    // kept_ is a deque so that further values do not move it. "bind" is queued before "wire"; see
    // Read.
    if (bindings.Size()) settings.push_back({"bind", &kept_.emplace_back(std::move(bindings))});
    if (calls.Size()) settings.push_back({"wire", &kept_.emplace_back(std::move(calls))});
    if (!settings.empty()) Add(part, "engine.Bindings", settings);
}

void ObjectBuilder::AddWith(const Part& part, std::string_view className, std::string_view setting, Json value) {
    const Value only{setting, &kept_.emplace_back(std::move(value))};
    // Add copies the pair into the queue, so only the Json itself has to be kept.
    Add(part, className, {&only, 1});
}

// The result is not null, even for an unknown class. Settings are queued here and not checked
// until Read.
Component* ObjectBuilder::Add(const Part& part, std::string_view className, std::span<const Value> settings) {
    const ClassType* const type = Classes::Find(className);
    if (type && type->Is<Component>()) {
        Component& component = part.object->Add(*type);
        for (const Value& each : settings) unread_.push_back({each, &part, &component});
        return &component;
    }
    templates_.SayUnknown(className, file_);
    // Takes up a place on the object, so that AddComponents can still find a number for it. The
    // settings of the unknown class are dropped.
    return &part.object->Add<UnknownComponent>();
}

void ObjectBuilder::Read(const Unread& unread) {
    // Follow starts from this part, so it must be set before the setting is read.
    reading_ = unread.part;
    const auto name = [&] { return Format("{0}.{1}", unread.component->Type().Short(), unread.setting); };
    SettingMember* const setting = FindSetting(*unread.component, unread.setting);
    if (!setting) return Fault(*unread.part, "there is no setting " + name());
    try {
        setting->Read(*unread.value, serializer_);
    } catch (const std::exception& error) { Fault(*unread.part, name() + ": " + error.what()); }
    // Runs after each setting of a Bindings component. "bind" comes first, while there are no
    // calls yet, so a wrong call is reported once, after "wire".
    if (const auto* const bindings = dynamic_cast<const Bindings*>(unread.component))
        CheckCalls(*unread.part, *bindings);
}

/*  Frames of windows are wired to operations of classes that only those who use them have.  */
void ObjectBuilder::CheckCalls(const Part& part, const Bindings& bindings) const {
    for (const WiredCall& call : bindings.wire()) {
        // All components exist by now, so an operation that is not found is not merely late.
        if (!call.target || Operation::FindOn(*call.target, call.operation)) continue;
        bool hasOperations = false;
        for (const Component* component : call.target->Components())
            component->EachMember<Operation>([&](const Operation&) { hasOperations = true; });
        // A target without a single operation is let pass; one that has some, but not this one,
        // points to a wrong name.
        if (hasOperations) Fault(part, "no operation \"" + call.operation + "\" on " + call.target->Name());
    }
}

// ---------------------------------------------------------------------------------------------------------- references

/*  "@../0/2" in the tree, a template by its name, or one that stands here.  */
SceneObject& ObjectBuilder::Find(const Json& from) {
    SceneObject* const found = from.IsMap()                   ? templates_.Make(from, file_)
                               : from.Text().starts_with('@') ? Follow(std::string_view(from.Text()).substr(1)).object
                               : from.IsText()                ? templates_.Get(from.Text())
                                                              : nullptr;
    // Also reached when a path leads to the scene itself, as "@.." does from one of its roots,
    // since that part has no object.
    if (!found) Unexpected(from, "\"@\" with the path of an object, or the name of a template");
    return *found;
}

const ObjectBuilder::Part& ObjectBuilder::Follow(std::string_view reference) const {
    // "../0/2" goes to the parent, to its first child and to the third child of that. An empty
    // path stays at the part whose setting is being read.
    const Part* part = reading_;
    while (!reference.empty()) {
        const std::string_view step = reference.substr(0, reference.find('/'));
        // The last step has no slash behind it, so its size + 1 would exceed what is left.
        reference.remove_prefix(std::min(reference.size(), step.size() + 1));
        size_t child = 0;
        if (step == ".") continue;
        if (step == "..") {
            part = part->parent;
            continue;
        }
        if (std::from_chars(step.data(), step.data() + step.size(), child).ec != std::errc())
            throw JsonError(Format("a source must refer to objects by their numbers, not to \"{0}\"", step));
        // begin is child 0, and each end skips a whole subtree. In the example at Collect, child 1
        // of the root starts at place 1, whose end is 3: B.
        size_t place = part->begin;
        while (child-- > 0) place = parts_[place].end;
        part = &parts_[place];
    }
    return *part;
}

void ObjectBuilder::Fault(const Part& part, std::string_view what) const {
    std::string place;
    // Climbs from the part and puts each name in front, leaving out the root, which gives
    // "Panel/Button". For the root itself the message has just the file.
    for (const Part* each = &part; each->parent; each = each->parent)
        place = each->tree->name + (place.empty() ? "" : "/") + place;
    templates_.Warn(file_ + (place.empty() ? ": " : ", " + place + ": ") + std::string(what));
}

}
