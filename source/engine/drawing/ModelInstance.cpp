/*
 * Hands a recipe's model to the list of things to draw, in the place, pose and colours of its
 * object. Each AddTo reads the settings and moment afresh, but the model and its mixed colours
 * stay until Refresh drops the model; the next AddTo then loads and mixes again. Enabled instances
 * stand in one shared list, which Shown returns.
 */
#include "engine/drawing/ModelInstance.h"

#include "engine/files/Resources.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

namespace engine {

namespace {
std::vector<ModelInstance*> shownThings;
}

const std::vector<ModelInstance*>& ModelInstance::Shown() { return shownThings; }
void ModelInstance::OnEnabled() { shownThings.push_back(this); }
void ModelInstance::OnDisabled() { std::erase(shownThings, this); }

std::shared_ptr<const Model> ModelInstance::GetModel() const {
    return recipe().empty() ? nullptr : Resources::Load<Model>(recipe());
}

void ModelInstance::Hide(std::string_view part, bool hidden) {
    if (const auto model = GetModel()) {
        const uint32_t bits = model->Hidden(model->Part(part));
        // Showing a part clears its bits whichever call set them; without a model nothing changes,
        // so the recipe has to be set first.
        hidden_ = hidden ? hidden_ | bits : hidden_ & ~bits;
    }
}

void ModelInstance::PaintPart(std::string part, Paint slots) {
    partPaints_.Set(std::move(part), std::move(slots));
    Refresh();
}

void ModelInstance::MixColors(const Palette& palette) {
    colors_.clear();
    if (paint().IsEmpty() && partPaints_.IsEmpty()) return;
    Paint whole;
    for (const auto& [slot, color] : paint()) whole.emplace_back(slot, color);
    colors_ = model_->colors;
    model_->Paint(colors_, whole, palette);
    // Runs after the paint of the whole, so that a part's own colours win. A name for which Part
    // gives 0 is passed over, or its paint would be taken for that of all parts, which only the
    // empty name means.
    for (const auto& [name, slots] : partPaints_)
        if (const uint8_t part = model_->Part(name); part || name.empty()) model_->Paint(colors_, slots, palette, part);
}

void ModelInstance::AddTo(DrawList& list, const Palette& palette) {
    if (!model_) {
        model_ = GetModel();
        if (!model_) return;
        MixColors(palette);
    }
    ModelMoment now = moment;
    now.seconds = Clock::Current().GameTime();
    // MoveWith counts for one picture: its values are taken out here. The palms are passed on by
    // address, so this local has to outlive the call of Pose.
    const auto user = std::exchange(user_, std::nullopt);
    if (user) now = {now.seconds, moment.motion.empty() ? "work" : moment.motion, user->first, true, &user->second};
    parts_.clear();
    const bool mayMove = !model_->motions.empty() && (!now.motion.empty() || model_->HasMotion("idle"));
    if (mayMove || now.palms) model_->Pose(now, parts_);

    const Matrix& place = GetTransform().ToWorld();
    DrawnModel& drawn = list.things.emplace_back();
    // In the first picture there is no last place, so the place is compared with itself and
    // nothing travels.
    drawn = {.model = model_.get(),
             .place = place,
             .colors = colors_,
             .parts = parts_,
             .hidden = hidden_ | model_->Hidden(hide()) | model_->HiddenWhen(now.works),
             .travels = std::exchange(lastPlace_, place).value_or(place) != place,
             .look = look};
    drawn.look.layer = static_cast<uint8_t>(GetObject().layer);
    drawn.look.indoors |= indoors();
    drawn.look.darkensFloor &= shade();
}

}
