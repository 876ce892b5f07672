/*
 * Carries values from the view model to one target: a member of a component, a setting that up to
 * two widgets of the object share, or the object's own place or activity. Start finds the target
 * the first time and starts one BoundPath for each path. Later OnPathChanged and Poll lead to
 * Update, which reads, formats or maps, and hands the result to Put; WriteBack goes the other way.
 * Bindings that are polled or formatted also stand in watchedEachFrame, the list that Poll walks.
 */
#include "engine/interface/binding/LiveBinding.h"

#include "engine/Log.h"
#include "engine/interface/Placement.h"
#include "engine/interface/Texts.h"
#include "engine/interface/widgets/CellList.h"
#include "engine/interface/widgets/Words.h"
#include "engine/objects/Operation.h"

namespace engine {

namespace {
/*  What is looked at in every frame: those that are polled, and those whose words depend on the language.  */
std::vector<LiveBinding*> watchedEachFrame;
uint32_t languageOfFormats = 0;
}

void LiveBinding::Start(const Binding& binding, SceneObject& object) {
    // Comes before binding_ is replaced, because Stop reads from the old one how many paths to
    // stop and whether this stands in watchedEachFrame. Target and array of paths are made only
    // once, so a later Start must bring a binding with the same target and no more paths.
    Stop();
    const bool isNew = !binding_;
    binding_ = &binding;
    object_ = &object;
    if (isNew) {
        FindTarget();
        paths_ = std::make_unique<BoundPath[]>(binding.from.size());
    }
    if (IsTargetGone()) return;
    const Component* const beside = binding.component == Binding::ofObject ? nullptr : targets_[0].Get();
    for (size_t at = 0; at < binding.from.size(); ++at)
        if (!paths_[at].Start(binding.from[at], object, beside, this)) {
            Stop(); // the object keeps what the template says
            if (isNew) WarnOfLostPath(binding.from[at], {object, beside});
            return;
        }
    isOn_ = true;
    if (binding.isPolled || !binding.format.empty()) watchedEachFrame.push_back(this);
    Update();
}

void LiveBinding::Stop() {
    if (!binding_) return;
    for (size_t at = 0; at < binding_->from.size(); ++at) paths_[at].Stop();
    // The entry is blanked, not erased: an Update inside Poll may lead here, and erasing would
    // shift the entries under its index. Poll sweeps out the blanks at its end.
    if (isOn_ && (binding_->isPolled || !binding_->format.empty()))
        std::ranges::replace(watchedEachFrame, this, nullptr);
    isOn_ = false;
}

void LiveBinding::FindTarget() {
    if (binding_->component != Binding::ofObject) return FindComponentMember();
    if (binding_->member == "items") cells_ = object_->Get<CellList>();
    size_t found = 0;
    for (const Component* component : object_->Components()) {
        SettingMember* const setting = FindSetting(*component, binding_->member);
        if (!setting || found == settings_.size() || !dynamic_cast<const Widget*>(component)) continue;
        targets_[found] = component;
        settings_[found++] = setting;
    }
}

/*  The component stands at the place that the template gave it, or earlier if others have been destroyed.  */
void LiveBinding::FindComponentMember() {
    const std::string& member = binding_->member;
    const auto& components = object_->Components();
    // Begins at the given place and goes down to 0. With component 3 and five components left it
    // looks at 3, 2, 1, 0; with only three left, min(4, 3) makes it begin at 2.
    for (size_t at = std::min(static_cast<size_t>(binding_->component) + 1, components.Size()); at-- > 0;) {
        const Component& component = *components[at];
        property_ = PropertyMember::Find(component, member);
        settings_[0] = property_ ? nullptr : FindSetting(component, member);
        operation_ = property_ || settings_[0] ? nullptr : Operation::Find(component, member);
        if (!property_ && !settings_[0] && !operation_) continue;
        targets_[0] = &component;
        return;
    }
}

bool LiveBinding::IsTargetGone() const {
    const bool needsComponent = binding_->component != Binding::ofObject || settings_[0];
    return needsComponent && !targets_[0] && !targets_[1];
}

void LiveBinding::OnPathChanged(const ListChange* change) {
    // A partial change goes straight to the cells, which saves reading the whole list. This needs
    // a single path that ends at a list; in all other cases everything is read anew.
    if (change && cells_ && !IsTargetGone() && binding_->from.size() == 1)
        if (const auto* const list = dynamic_cast<const ListMember*>(paths_[0].End()))
            return cells_->Follow(*list, *change);
    Update();
}

/*  An enumeration tells its names, but a place in a group is a number.  */
Value LiveBinding::ReadOne() {
    Value value = paths_[0].Read();
    // For "chosen", a text that the enumeration finds under number 2 is handed on as 2. A text
    // without a number there stays a text.
    if (binding_->member != "chosen" || !value.Plain().IsText()) return value;
    const PropertyMember* const end = paths_[0].End();
    const auto names = end ? end->GetKindOfValue().names : nullptr;
    const auto number = names ? names().Find(value.Plain().Text()) : std::nullopt;
    return number ? Value(*number) : value;
}

void LiveBinding::Update() {
    if (IsTargetGone()) return;
    try {
        const Value value = binding_->Turned(binding_->format.empty() ? ReadOne() : Value(InFormat()));
        // While this is set WriteBack returns at once, so the value just put into a widget isn't
        // sent back to the view model.
        const bool wasPutting = std::exchange(isPutting_, true);
        Put(value, binding_->IsMapped() || paths_[0].IsWritten());
        isPutting_ = wasPutting;
    } catch (const std::exception& error) {
        // An exception in Put skips the line that puts the flag back; left on, it would block
        // WriteBack from then on.
        isPutting_ = false;
        WarnOnce(error.what());
    }
}

std::string LiveBinding::InFormat() {
    std::vector<std::string> texts;
    for (size_t at = 0; at < binding_->from.size(); ++at) texts.push_back(Words::From(paths_[at].Read()).InLanguage());
    return binding_->InFormat(texts);
}

void LiveBinding::Put(const Value& value, bool isWritten) {
    if (property_) return property_->Take(value);
    if (operation_) {
        (*operation_)({&value, 1});
        return;
    }
    // The settings are bare pointers into their components, so each is used only while its handle
    // in targets_ still holds. One of two widgets may be gone while the other is served.
    for (size_t at = 0; at < settings_.size(); ++at)
        if (targets_[at]) isWritten ? settings_[at]->TakeWritten(value.Plain()) : settings_[at]->Take(value);
    if (settings_[0]) return;
    if (binding_->member == "active") return object_->SetActive(value.IsTrue());
    if (!value.IsNone()) SetPlaceMember(*object_, binding_->member, value.Plain());
}

void LiveBinding::WriteBack() {
    if (!binding_ || !binding_->isTwoWay || !isOn_ || isPutting_) return;
    PropertyMember* const end = paths_[0].End();
    if (!end || !settings_[0] || !targets_[0]) return;
    try {
        end->Take(settings_[0]->Write());
    } catch (const std::exception& error) { WarnOnce(error.what()); }
}

void LiveBinding::WarnOfLostPath(const BindingPath& path, const PathStart::From& from) const {
    // isLost is kept in the Binding, not here, so that many objects started from the same one give
    // a single warning.
    if (binding_->isLost || PathStart::Find(path, path.out, from).isUnsure) return;
    binding_->isLost = true;
    Log::Warning("[Interface] {0}: no view model has {1}", object_->Path(), WriteJson(path).Text());
}

void LiveBinding::WarnOnce(std::string_view what) {
    if (!std::exchange(hasFailed_, true))
        Log::Warning("[Interface] {0}, {1}: {2}", object_->Path(), binding_->member, what);
}

void LiveBinding::Poll() {
    const bool isNewLanguage = std::exchange(languageOfFormats, Texts::Version()) != Texts::Version();
    // Walks by index and asks for the size each time, because an Update may start other bindings
    // and so make the vector grow.
    for (size_t at = 0; at < watchedEachFrame.size(); ++at) {
        LiveBinding* const binding = watchedEachFrame[at];
        if (binding && (isNewLanguage || binding->HasPolledValueChanged())) binding->Update();
    }
    std::erase(watchedEachFrame, nullptr);
}

/*  Compares what was read last, so that a text that stands still costs nothing more.  */
bool LiveBinding::HasPolledValueChanged() {
    if (!binding_->isPolled) return false;
    bool hasChanged = false;
    try {
        // With |= each path is asked even after one has changed. Stopping at the first would leave
        // a later path's change to be found in the next frame, for a second Update.
        for (size_t at = 0; at < binding_->from.size(); ++at) hasChanged |= paths_[at].LookAgain();
    } catch (const std::exception& error) { WarnOnce(error.what()); }
    return hasChanged;
}

}
