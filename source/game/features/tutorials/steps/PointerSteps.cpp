/*  The steps that lead the player's eyes and hands: the shade, its hole, arrows, and hiding parts of the HUD. What they
    are to point at may have gone meanwhile, as a guest who has left; then they show nothing.  */
#include "engine/interface/widgets/Button.h"
#include "game/features/tutorials/steps/SceneLookups.h"
#include "game/features/tutorials/steps/TutorialStep.h"
#include "game/features/tutorials/view/PresentationTutorial.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/hud/HudButtons.h"
#include "game/ui/hud/HudCounters.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
// ----------------------------------------------------------------------------------------------------------- the shade

class InputBlockStep : public InstantStep {
protected:
    // There is no Exit here, so the shade outlasts the state, and a later step has to take it
    // away, such as InputUnblockStep.
    void Act() override { presenter->ShowBlockRect(fillWithGreyColor()); }

private:
    Parameter<bool> fillWithGreyColor{this, "FillWithGreyColor"};
};

class InputUnblockStep : public InstantStep {
    void Act() override { presenter->HideRect(); }
};

// The same shade, but bound to the state: it goes when the state is left, so no InputUnblockStep
// is needed.
class BlockAnyInputStep : public InputBlockStep {
    void Exit() override { presenter->HideRect(); }
};

class BlockAnyInputSwitchStep : public InputBlockStep {
    // Block decides between showing and hiding, so one step serves both directions. As in its
    // base, the result outlasts the state.
    void Act() override { block() ? InputBlockStep::Act() : presenter->HideRect(); }

    Parameter<bool> block{this, "Block"};
};

class RectangleStep : public InstantStep {
protected:
    ObjectParameter target{this, "obj"};
    Parameter<Vector2> rectOffset{this, "rectOffset"};
    Parameter<bool> isRectVisible{this, "isRectVisible"};

private:
    // Shared by both kinds of rectangle. It also runs when the target was missing and Act has
    // shown nothing.
    void Exit() override { presenter->HideRect(); }
};

class ShowRectangleAroundGameObjectStep : public RectangleStep {
    void Act() override {
        if (!target()) return;
        presenter->ShowRectAround(*target(), rectSize(), rectOffset(), isRectVisible());
        // The shade keeps the player from moving the camera to a hole that he cannot see.
        IGameCamera::Instance()->FitToViewport(target()->transform.Position());
    }

    // Only this step takes a size; ShowRectangleAroundTransformStep passes none and also leaves
    // the camera where it is.
    Parameter<Vector2> rectSize{this, "rectSize"};
};

class ShowRectangleAroundTransformStep : public RectangleStep {
    void Act() override {
        if (target()) presenter->ShowRectAt(*target(), rectOffset(), isRectVisible());
    }
};

// -------------------------------------------------------------------------------------------------------------- arrows

/*  The arrows belong to the state machine, so it shows one of each kind at most.  */
class ArrowStep : public InstantStep {
protected:
    ObjectParameter target{this, "obj"};
    Parameter<Vector3> screenPositionShift{this, "screenPositionShift"}, rotation{this, "rotation"};

private:
    // The arrow is hidden by its machine, the same key under which the steps below show it, so the
    // target may be gone by then.
    void Exit() override { presenter->HideArrow(Machine()); }
};

class ShowArrowAboveGameObjectStep : public ArrowStep {
    void Act() override {
        // Anchors the arrow to the point where the object's icons hang and not to the object
        // itself.
        if (target()) presenter->ShowArrow(Machine(), FindIconPoint(*target()), screenPositionShift(), rotation());
    }
};

class ShowArrowAboveTransformStep : public ArrowStep {
    // Uses the object itself as the anchor, without looking for an icon point.
    void Act() override { presenter->ShowArrow(Machine(), target().Get(), screenPositionShift(), rotation()); }
};

// ------------------------------------------------------------------------------------------------------------- the HUD

class HideHudStep : public InstantStep {
    // Lasts beyond the state, as there is no Exit; ShowHudStep lifts it.
    void Act() override { GUIRoot::Hud().SuspendAll(true); }
};

class ShowHudStep : public InstantStep {
    void Act() override {
        // The suspension is lifted first, and only then are the elements told to show.
        GUIRoot::Hud().SuspendAll(false);
        GUIRoot::Hud().ShowAll(true);
    }
};

// Brings back three kinds of elements after HideHudStep and does not touch the suspension of the
// others. The update is requested once, after all three are released.
class ShowTopHudStep : public InstantStep {
    void Act() override {
        Release<ExperienceHudElement>();
        Release<CurrencyHudButton>();
        Release<HudCurrencyCounter>();
        GUIRoot::Hud().RequestUpdateHUD();
    }

    // Releases every element of the class, however many the HUD has; with none the loop does
    // nothing.
    template <class Element> static void Release() {
        for (Element* element : GUIRoot::Hud().GetAll<Element>()) element->SetSuspended(false);
    }
};

class HideOverheadIconsStep : public InstantStep {
    void Act() override {
        const Handle<SceneObject> layer = World::Find("_OverheadUIHUD");
        // Keeps the layer in a variable for ShowOverheadIconsStep, which does not search by name
        // but takes the object from its Obj parameter. Until that step runs the icons stay hidden,
        // even after this state.
        result.Set(layer);
        layer->SetActive(false);
    }

    ObjectParameter result{this, "Result"};
};

class ShowOverheadIconsStep : public InstantStep {
    void Act() override { layer()->SetActive(true); }

    ObjectParameter layer{this, "Obj"};
};

class DeactivateBackButtonStep : public TutorialStep {
    void OnUpdate() override {
        // Kept for Exit, so that the same button is released. If the state is left before the
        // first update, the handle is empty and Exit has nothing to undo.
        backHudButton_ = &GUIRoot::Hud().Get<BackHudButton>();
        backHudButton_->SetSuspended(true);
        Finish();
    }
    void Exit() override {
        if (backHudButton_) backHudButton_->SetSuspended(false);
    }

    Handle<BackHudButton> backHudButton_;
};

/*  The button that gives up the purchase that is being placed.  */
class DeactivateCancelBuyStep : public TutorialStep {
    void OnUpdate() override {
        const auto cancel = World::Find("Cancel_left");
        // The button may not be there yet, so the step searches again at each update and finishes
        // only once it has switched it off.
        if (!cancel) return;
        cancel->Get<Button>()->button.Set(false);
        Finish();
    }
};
}

void RegisterPointerSteps() {
    RegisterSteps<InputBlockStep, InputUnblockStep, BlockAnyInputStep, BlockAnyInputSwitchStep,
                  ShowRectangleAroundGameObjectStep, ShowRectangleAroundTransformStep, ShowArrowAboveGameObjectStep,
                  ShowArrowAboveTransformStep>();
    // These steps are registered in a space of their own. Moving a class from one list to the
    // other changes the name under which it is registered.
    RegisterSteps<HideHudStep, ShowHudStep, ShowTopHudStep, HideOverheadIconsStep, ShowOverheadIconsStep,
                  DeactivateBackButtonStep, DeactivateCancelBuyStep>("Quillfen.Liftora.Scenarios.Tutorial.Actions.UI");
}

}
