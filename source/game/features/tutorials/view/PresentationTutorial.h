/*  The presenter of the tutorials, and the toolbox of their steps: arrows, the shade with its hole, hints, the HUD's
    tutorial state and the camera's lock.

    An arrow points down unless it is turned (z, in degrees against the clock), and belongs to an owner, who has at most
    one in the world and one in the interface. Lengths are canvas units.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/features/tutorials/IPresentationTutorial.h"
#include "game/features/tutorials/LogicTutorial.h"
#include "game/ui/overhead/OverheadIconInstanceHolder.h"

namespace Quillfen::Liftora {

class IEquipmentInfo;
class IPersonInfo;
class IRoomView;
class TutorialMsgView;
enum class RoomType;

class PresentationTutorial : public BasePresenterOf<IPresentationTutorial, LogicTutorial>,
                             public IPresentationTutorial {
public:
    void SetHudState(bool enable) override;
    void FreeThePlayer() override;
    void SetOverlayOn(bool on) override;

    // Arrows. Without a target, nothing is shown.
    /*  Shows it over a point of the world. Returns its icon.  */
    OverheadUIIcon* ShowArrow(const Object& arrowOwner, IWorldPositionProvider* provider, Vector3 screenPositionShift,
                              Vector3 rotationEuler);
    /*  Shows it beside an element of the interface: its tip touches the middle of the edge at its side, and the offset
        moves it from there.  */
    void ShowArrow(const Object& arrowOwner, SceneObject* target, Vector3 positionOffset, Vector3 rotationEuler);
    void HideArrow(const Object& arrowOwner);
    /*  The owner's arrow of the interface, made now if he has none.  */
    SceneObject& GetUiArrow(const Object& forStep);

    // The overlay, see TutorialMsgView.
    void ShowTextHintMessage(std::string message, bool anchoredAtLeftSide, std::string customAvatar = {});
    void HideTextHint();
    void ShowRectAround(const SceneObject& actor, Vector2 rectSize, Vector2 rectOffset, bool isShadowVisible);
    void ShowRectAt(const SceneObject& element, Vector2 rectOffset, bool isShadowVisible);
    void ShowBlockRect(bool isShadowVisible);
    void HideRect();

    // Finding. All are null for what is not shown.
    IWorldPositionProvider* GetWorldPositionProvider(const IPersonInfo& person) const;
    IWorldPositionProvider* GetWorldPositionProvider(const IEquipmentInfo& equipment) const;
    SceneObject* ActorObjectOf(const IEquipmentInfo& equipment) const;
    IRoomView* GetRoomView(RoomType type) const;
    /*  The actor at that place among all of its kind in the juice bar, inactive ones too.  */
    template <class FruitTreeActor> FruitTreeActor* GetFruitTreeActor(size_t index) const {
        const SceneObject* const bar = JuiceBarObject();
        const auto trees = bar ? bar->GetAllBelow<FruitTreeActor>(Among::All) : std::vector<FruitTreeActor*>();
        return index < trees.size() ? trees[index] : nullptr;
    }

    bool IsClubInEditingMode() const;
    void SetFriendsButtonActive(bool active);
    /*  While it is locked, the player cannot move it.  */
    void LockCamera(bool lockValue);

private:
    struct Arrows {
        LifeRef owner;
        OverheadIconInstanceHolderTransform inWorld = {};
        Handle<SceneObject> inInterface = {};
    };

    void CustomDefaultHud();
    Arrows& ArrowsOf(const Object& owner);
    const SceneObject* JuiceBarObject() const;

    Setting<OverheadIconPrefab> worldArrowPrefab{this, "worldArrowPrefab"};
    Setting<std::string> interfaceArrowPrefab{this, "interfaceArrowPrefab"};
    std::vector<Arrows> arrows_;
};

}
