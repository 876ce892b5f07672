/*
 * Builds a figure from the portrait template of a setup and switches it off once no icon is left
 * on its list. Create leaves it inactive; Show activates it, puts it into an icon and lists that
 * icon, and Hide undoes this for one icon or for all of them. The list of icons is the state they
 * share.
 */
#include "game/gym/persons/body/CharacterPortrait.h"

#include "engine/drawing/people/Humanoid.h"
#include "engine/files/Resources.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/motion/Animator.h"
#include "engine/objects/World.h"
#include "engine/values/Random.h"
#include "game/gym/persons/body/CharacterBodyController.h"
#include "game/gym/persons/body/CharacterSetupData.h"

namespace Quillfen::Liftora {

CharacterPortrait* CharacterPortrait::Create(std::shared_ptr<const RuntimeCharacterSetupData> setup,
                                             SceneObject& parent, const PersonAppearance& appearance) {
    if (setup->csd.portraitPrefab.empty()) return nullptr;
    const Shared<SceneObject> prefab = Resources::Load<SceneObject>(setup->csd.portraitPrefab);
    if (!prefab) return nullptr;
    CharacterPortrait& portrait = World::Copy(*prefab, &parent).Add<CharacterPortrait>();
    // With hands on the hips the elbows would leave the picture, like wings.
    portrait.GetObject().GetOrAdd<Animator>().Replace("idle_2", "idle_1");
    // The setup is moved away here, so nothing after this line may read it.
    portrait.BodyController().Customize(std::move(setup), appearance);
    portrait.GetObject().SetActive(false);
    return &portrait;
}

void CharacterPortrait::Show(Icon& icon) {
    if (!GetObject().IsActive()) {
        GetObject().SetActive(true);
        // Portraits side by side do not breathe in step.
        BodyController().SetAnimation(CharacterBodyController::AnimCategoryIdlePassive,
                                      CharacterBodyController::anyAnimation, Random::Shared().Between(0.98f, 1.05f));
    }
    icon.icon.Set({{}, this});
    // An icon that is shown twice is listed once.
    if (std::ranges::find(icons_, &icon, &Handle<Icon>::Get) == icons_.end()) icons_.emplace_back(&icon);
}

void CharacterPortrait::Hide(Icon& icon) {
    // The icon may have been given something else since, which must stay.
    if (icon.icon() == IconChoice{{}, this}) icon.icon.Set({});
    // Handles of icons that are gone are dropped as well, or they would keep the figure active.
    std::erase_if(icons_, [&](const Handle<Icon>& each) { return !each || each.Get() == &icon; });
    if (icons_.empty()) GetObject().SetActive(false);
}

void CharacterPortrait::Hide() {
    // The list is emptied before the loop, because the other Hide erases from icons_ and would
    // invalidate the iteration.
    for (const Handle<Icon>& icon : std::exchange(icons_, {}))
        if (icon) Hide(*icon);
}

CharacterBodyController& CharacterPortrait::BodyController() const {
    return GetObject().GetOrAdd<CharacterBodyController>();
}

}
