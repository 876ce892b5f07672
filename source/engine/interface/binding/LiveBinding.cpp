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
    Stop();
    const bool isNew = !binding_;
    binding_ = &binding;
    object_ = &object;
    if (isNew) {
        FindTarget();
        paths_ = std::make_unique<BoundPath[]>(binding.from.size());
    }
    const Component* const beside =
        binding.component == Binding::ofObject ? nullptr : object.Components()[static_cast<size_t>(binding.component)];
    for (size_t at = 0; at < binding.from.size(); ++at)
        if (!paths_[at].Start(binding.from[at], object, beside, this)) {
            Stop(); // the object keeps what the template says
            if (isNew) SayLost(binding.from[at], {object, beside});
            return;
        }
    isOn_ = true;
    if (binding.isPolled || !binding.format.empty()) watchedEachFrame.push_back(this);
    Update();
}

void LiveBinding::Stop() {
    if (!binding_) return;
    for (size_t at = 0; at < binding_->from.size(); ++at) paths_[at].Stop();
    if (isOn_ && (binding_->isPolled || !binding_->format.empty()))
        std::ranges::replace(watchedEachFrame, this, nullptr);
    isOn_ = false;
}

void LiveBinding::FindTarget() {
    const std::string& member = binding_->member;
    if (binding_->component != Binding::ofObject) {
        const Component& component = *object_->Components()[static_cast<size_t>(binding_->component)];
        property_ = PropertyMember::Find(component, member);
        settings_[0] = property_ ? nullptr : FindSetting(component, member);
        operation_ = property_ || settings_[0] ? nullptr : Operation::Find(component, member);
        return;
    }
    if (member == "items") cells_ = object_->Get<CellList>();
    auto place = settings_.begin();
    for (const Component* component : object_->Components()) {
        SettingMember* const setting = FindSetting(*component, member);
        if (setting && place != settings_.end() && dynamic_cast<const Widget*>(component)) *place++ = setting;
    }
}

void LiveBinding::OnPathChanged(const ListChange* change) {
    if (change && cells_ && binding_->from.size() == 1)
        if (const auto* const list = dynamic_cast<const ListMember*>(paths_[0].End()))
            return cells_->Follow(*list, *change);
    Update();
}

/*  An enumeration tells its names, but a place in a group is a number.  */
Value LiveBinding::ReadOne() {
    Value value = paths_[0].Read();
    if (binding_->member != "chosen" || !value.Plain().IsText()) return value;
    const PropertyMember* const end = paths_[0].End();
    const auto names = end ? end->GetKindOfValue().names : nullptr;
    const auto number = names ? names().Find(value.Plain().Text()) : std::nullopt;
    return number ? Value(*number) : value;
}

void LiveBinding::Update() {
    try {
        const Value value = binding_->Turned(binding_->format.empty() ? ReadOne() : Value(InFormat()));
        const bool wasPutting = std::exchange(isPutting_, true);
        Put(value, binding_->IsMapped() || paths_[0].IsWritten());
        isPutting_ = wasPutting;
    } catch (const std::exception& error) {
        isPutting_ = false;
        Fault(error.what());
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
    for (SettingMember* const setting : settings_) {
        if (!setting) break;
        isWritten ? setting->TakeWritten(value.Plain()) : setting->Take(value);
    }
    if (settings_[0]) return;
    if (binding_->member == "active") return object_->SetActive(value.IsTrue());
    if (!value.IsNone()) SetPlaceMember(*object_, binding_->member, value.Plain());
}

void LiveBinding::WriteBack() {
    if (!binding_ || !binding_->isTwoWay || !isOn_ || isPutting_) return;
    PropertyMember* const end = paths_[0].End();
    if (!end || !settings_[0]) return;
    try {
        end->Take(settings_[0]->Write());
    } catch (const std::exception& error) { Fault(error.what()); }
}

void LiveBinding::SayLost(const BindingPath& path, const PathStart::From& from) const {
    if (binding_->isLost || PathStart::Find(path, path.out, from).isUnsure) return;
    binding_->isLost = true;
    Log::Warning("[Interface] {0}: no view model has {1}", object_->Path(), WriteJson(path).Text());
}

void LiveBinding::Fault(std::string_view what) {
    if (!std::exchange(hasFailed_, true))
        Log::Warning("[Interface] {0}, {1}: {2}", object_->Path(), binding_->member, what);
}

void LiveBinding::Poll() {
    const bool isNewLanguage = std::exchange(languageOfFormats, Texts::Version()) != Texts::Version();
    for (size_t at = 0; at < watchedEachFrame.size(); ++at) {
        LiveBinding* const binding = watchedEachFrame[at];
        if (binding && (isNewLanguage || binding->HasChangedUnsaid())) binding->Update();
    }
    std::erase(watchedEachFrame, nullptr);
}

/*  Compares what was read last, so that a text that stands still costs nothing more.  */
bool LiveBinding::HasChangedUnsaid() {
    if (!binding_->isPolled) return false;
    bool hasChanged = false;
    for (size_t at = 0; at < binding_->from.size(); ++at) hasChanged |= paths_[at].LookAgain();
    return hasChanged;
}

}
