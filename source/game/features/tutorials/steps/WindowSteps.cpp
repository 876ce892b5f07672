/*  The steps by which the mentor speaks, and those that open windows or say what the HUD's buttons open.  */
#include "engine/interface/Texts.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/features/friends/FriendWindowOptions.h"
#include "game/features/tutorials/ScenarioWindowsHelper.h"
#include "game/features/tutorials/steps/TutorialStep.h"
#include "game/features/tutorials/view/PresentationTutorial.h"
#include "game/features/tutorials/view/ZidaWindows.h"
#include "game/gym/persons/IPersonView.h"
#include "game/gym/rooms/view/RoomsPresenter.h"
#include "game/shop/bank/BankWindowOptions.h"
#include "game/shop/catalog/view/ShopWindowOptions.h"
#include "game/ui/dialogs/IModalDialog.h"
#include "game/ui/hud/FeatureHudButtons.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/hud/HudButtons.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

namespace {
// Base of the steps that open a window by filling an options object and dispatching it with the
// window's type. It only holds the signal; the options class and the type are chosen in the
// derived Act.
class WindowStep : public InstantStep {
protected:
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
};

class ShowWindowStep : public InstantStep {
    // The scenario names windows by its own enum, so the value has to go through ToRealType before
    // the request signal can take it.
    void Act() override { windowRequest->Dispatch(ScenarioWindowsHelper::ToRealType(typeToOpen())); }

    Parameter<ScenarioWindowType> typeToOpen{this, "TypeToOpen"};
    Inject<Signals::WindowRequestSignal> windowRequest{this};
};

// No window type is named here: what appears is up to OfferNextStage of the rooms' presenter.
class ShowSportClubUnlockWindowStep : public InstantStep {
    void Act() override { World::FindFirst<RoomsPresenterGame>()->OfferNextStage(RoomType::SportClub); }
};

// ---------------------------------------------------------------------------------------------------------- who speaks

class ShowZidaHintStep : public WindowStep {
    void Act() override {
        // The overlay and the window are two separate ways to show the same text. Only the overlay
        // gets the mirrored side from IsAtLeft; the window gets the plain rightAlignment flag in
        // its options.
        if (overlay()) return presenter->ShowTextHintMessage(Loc::Get(messageLocId()), IsAtLeft());
        const auto options = std::make_shared<ZidaHintWindowOptions>();
        options->locId = messageLocId();
        options->rightAlignment = rightAlignment();
        windowWithOptionsRequest->Dispatch(WindowTypes::ZidaHint(), options);
    }
    /*  Machines and daily quests run from right to left in Arabic, and she stays beside the one that she speaks of.  */
    bool IsAtLeft() const {
        const UIBaseView* const window = GUIRoot::Windows().TopWindow(); // one that is just opening is not current yet
        const WindowType type = window ? window->GetWindowType() : WindowTypes::NoWindow();
        // Right-to-left text alone does not mirror the side. One of these two windows must be on
        // top as well.
        const bool isMirrored =
            Texts::IsRightToLeft() && (type == WindowTypes::XShop() || type == WindowTypes::DailyQuests());
        // Equality works as a conditional flip. Unmirrored, rightAlignment false gives false ==
        // false, so she stands at the left; mirrored, the same setting gives false == true, so she
        // stands at the right.
        return rightAlignment() == isMirrored;
    }
    // Hiding must take the same way as showing, so it branches on the same overlay parameter as
    // Act. With doNotHideOnExit the hint stays up after the step has ended.
    void Exit() override {
        if (doNotHideOnExit()) return;
        overlay() ? presenter->HideTextHint() : windowHideRequest->Dispatch();
    }

    Parameter<std::string> messageLocId{this, "MessageLocId"};
    Parameter<bool> rightAlignment{this, "RightAlignment"}, doNotHideOnExit{this, "DoNotHideOnExit"};
    Parameter<bool> overlay{this, "Overlay"};
    Inject<Signals::WindowHideRequest> windowHideRequest{this};
};

// Has no Exit of its own, so unlike ShowZidaHintStep nothing here takes the hint down again.
class ShowZidaModalHintStep : public WindowStep {
    void Act() override {
        const auto options = std::make_shared<ZidaModalHintWindowOptions>();
        options->headerLocId = headerLocId();
        options->messageLocId = messageLocId();
        options->showOkButton = showOkButton();
        windowWithOptionsRequest->Dispatch(WindowTypes::ZidaModalHint(), options);
    }

    Parameter<std::string> headerLocId{this, "HeaderLocId"}, messageLocId{this, "MessageLocId"};
    Parameter<bool> showOkButton{this, "ShowOkButton"};
};

// The window requested is Welcome whatever isWelcomeWindow says; that flag only travels along in
// the options.
class ShowFullZidaWindowStep : public WindowStep {
    void Act() override {
        const auto options = std::make_shared<FullZidaWindowOptions>();
        options->textLocId = messageLocId();
        options->isWelcomeWindow = isWelcomeWindow();
        options->showCloseButton = showCloseButton();
        options->showBackground = showBackground();
        windowWithOptionsRequest->Dispatch(WindowTypes::Welcome(), options);
    }

    Parameter<std::string> messageLocId{this, "MessageLocId"};
    Parameter<bool> isWelcomeWindow{this, "IsWelcomeWindow"}, showCloseButton{this, "ShowCloseButton"};
    Parameter<bool> showBackground{this, "ShowBackground"};
};

// Unlike the steps with an Act, this one ends by calling Finish itself, once the dialog that it
// awaits has returned.
class ShowPersonModalDialogStep : public TutorialStep {
    // Enter cannot wait, so the task is detached and runs on alone until Ask reaches Finish.
    void Enter() override { Ask().Detach(); }

    Task<> Ask() {
        IPersonView* const view = person()->Get<IPersonView>();
        // IPersonView is an interface, so the view is cast across to the Object that the dialog
        // takes. A null view stays null through the cast.
        co_await modalDialog->AskAsGymPerson(messageId(), dynamic_cast<Object*>(view));
        Finish();
    }

    Parameter<std::string> messageId{this, "MessageId"};
    ObjectParameter person{this, "PersonGameObject"};
    Inject<IModalDialog> modalDialog{this};
};

// --------------------------------------------------------------------------------------------------------------- banks

class BankStep : public WindowStep {
protected:
    // Builds new options on each call, so the bank window and the HUD button never share one
    // object between steps.
    std::shared_ptr<BankWindowOptions> WithGift() const {
        const auto options = std::make_shared<BankWindowOptions>();
        options->freeAmount = freeAmount();
        options->forceNoCheckStore = true;
        return options;
    }

    Parameter<CurrencyType> currency{this, "Currency"};
    Parameter<int> freeAmount{this, "FreeAmount"};
};

class ShowBankWindowStep : public BankStep {
    void Act() override { windowWithOptionsRequest->Dispatch(GUIRoot::BankOf(currency()), WithGift()); }
};

// Opens nothing itself. It leaves the gift options on the HUD button of the chosen currency, and
// Exit takes them off again.
class AddGiftToBankStep : public BankStep {
    void Act() override {
        // The first button with the right currency wins, because later matches fail the !button_
        // test. The handle is kept as a member so that Exit clears the same button.
        for (CurrencyHudButton* button : GUIRoot::Hud().GetAll<CurrencyHudButton>())
            if (!button_ && button->currency() == currency()) button_ = button;
        button_->options = WithGift();
    }
    void Exit() override {
        if (button_) button_->options = nullptr;
    }

    Handle<CurrencyHudButton> button_;
};

// ------------------------------------------------------------------------------------------------------- other buttons

class BlockFriendsScrollStep : public InstantStep {
    void Act() override { SetLocked(true); }
    void Exit() override { SetLocked(false); }

    // Serves both entering and leaving. Leaving does not remove the options but replaces them with
    // ones whose lockScroll is false, and it ends the forced showing of the button through the
    // presenter.
    void SetLocked(bool isLocked) {
        const auto options = std::make_shared<FriendWindowOptions>();
        options->lockScroll = isLocked;
        GUIRoot::Hud().Get<FriendsHudButton>().options = options;
        presenter->SetFriendsButtonActive(isLocked);
    }
};

// Prepares the shop rather than opening it: the options lie on the HUD's opener for XShop from Act
// until Exit sets them back to null.
class ForceShopCategoryToOpenStep : public InstantStep {
    void Act() override {
        const auto options = std::make_shared<ShopWindowOptions>();
        options->category = category();
        options->scrollLocked = lockScroll();
        // The piece is optional. IsSet is asked instead of comparing the number, so a piece set to
        // 0 would still be looked up.
        if (showPiece.IsSet()) options->showEstateType = DataTables::Instance().GetEstateType(showPiece());
        GUIRoot::Hud().GetWindowOpener(WindowTypes::XShop()).options = options;
    }
    void Exit() override { GUIRoot::Hud().GetWindowOpener(WindowTypes::XShop()).options = nullptr; }

    Parameter<ShopItemType> category{this, "Category"};
    Parameter<bool> lockScroll{this, "LockScroll"};
    Parameter<int> showPiece{this, "ShowPiece"};
};
}

void RegisterWindowSteps() {
    // WindowStep and BankStep are left out, as they are only bases without an Act.
    RegisterSteps<ShowWindowStep, ShowZidaHintStep, ShowZidaModalHintStep, ShowFullZidaWindowStep, ShowBankWindowStep,
                  AddGiftToBankStep, BlockFriendsScrollStep, ForceShopCategoryToOpenStep>();
    RegisterSteps<ShowPersonModalDialogStep, ShowSportClubUnlockWindowStep>(
        "Quillfen.Liftora.Scenarios.Tutorial.Actions.UI");
}

}
