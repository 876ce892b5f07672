/*  The head-up display of the gym: counters, bars, buttons, the panels at the bottom and the shades behind windows.
    Features do not show or hide its elements. They change what an element's rule reads (see HudElement) and ask for a
    refresh, which runs once, at the end of the frame:

        GUIRoot::Hud().RequestUpdateHUD();
        GUIRoot::Hud().ModeSelectStrategy().TryToBlatanlySetHudModeTo(HUDMode::Editing);  */
#pragma once

#include "game/ui/hud/HudElement.h"
#include "game/ui/views/UIGenericBehaviour.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

class HudWindowOpener;
class IPlayerProfileManager;
namespace Signals {
class ChangeHudVisibilitySignal;
class GameStarted;
}

class HUD : public UIGenericBehaviourView {
public:
    /*  All changes of mode that features make. Those made while the whole estate is shown wait until that is left.  */
    class HudModeSelectStrategy {
    public:
        explicit HudModeSelectStrategy(HUD& hud)
            : hud_(hud) {}

        bool isInGlobalView = false;
        bool forbidGlobalViewSwitching = false;

        void SetGlobalView(bool value);
        void TryToBlatanlySetHudModeTo(HUDMode mode);
        /*  Back from that mode to the one before it, unless another has taken its place meanwhile.  */
        void SetPreviousMode(HUDMode left);

    private:
        HUD& hud_;
        HUDMode mode_ = HUDMode::Club; /* that of the HUD, or the one behind the global view */
        HUDMode previousMode_ = HUDMode::None;
    };

    Setting<Handle<Button>> btnBack{this, "btnBack"};
    /*  Where a selected thing is centred while a panel covers the other side of the screen.  */
    Setting<Handle<SceneObject>> focusPointLeft025{this, "focusPointLeft025"};
    Setting<Handle<SceneObject>> focusPointRight025{this, "focusPointRight025"};

    bool wndMode = false;               /* a window is open */
    Delegate<void()> customDefaultView; /* while set, a refresh runs this in place of the rule */
    Event<> onBackgroundClick;

    // Modes and refreshes.
    HUDMode Mode() const { return hudMode_; }
    HudModeSelectStrategy& ModeSelectStrategy() { return modeSelectStrategy_; }
    /*  Refreshes at once.  */
    void SetHUDMode(HUDMode mode);
    /*  Ignored until the game has started.  */
    void RequestUpdateHUD();
    void ShowAll(bool show);
    void SuspendAll(bool value);

    // What the rule of the elements reads.
    GameMode GetGameMode() const { return game->Mode(); }
    int PlayerLevel() const;
    bool IsSomeBottomSlidingPanelActive() const;
    /*  It takes its place anew, beside the card that is there now.  */
    void OnPanelShown() { isPanelNew_ = true; }

    // Elements. Asking for one that is not there throws.
    template <class T> std::vector<T*> GetAll() const {
        std::vector<T*> found;
        for (const Handle<HudElement>& element : elements_)
            if (T* const match = dynamic_cast<T*>(element.Get())) found.push_back(match);
        return found;
    }
    template <class T> T& Get() const {
        const std::vector<T*> found = GetAll<T>();
        return *Found(found.empty() ? nullptr : found.front());
    }
    HudWindowOpener& GetWindowOpener(WindowType type) const;
    /*  The boxes of those that are shown, in pixels.  */
    const std::vector<Area>& Covered();
    void SetSportsmenCount(std::string text) { GenericView()->SetText("sportsmenCout", std::move(text)); }

    // The shades behind windows.
    void SetModalMode(bool on) { GenericView()->SetActive("imgModalBkg", on); }
    void SetModalModeTutorial(bool on) { GenericView()->SetActive("imgModalBkgTutorial", on); }
    void SetModalModeConfirm(bool on) { GenericView()->SetActive("imgModalBkgConfirm", on); }
    void BindBackgroundClick(std::string_view alias);
    void BackgroundClick() { onBackgroundClick(); }

private:
    void OnWake() override;
    void OnLateUpdate() override;
    void OnVisibilityChanged(bool visible);
    void Refresh();
    void HoldPlaceOfCards();

    Inject<Signals::GameStarted> gameStarted{this};
    Inject<Signals::ChangeHudVisibilitySignal> changeHudVisibility{this};
    Inject<Game> game{this};
    Inject<IPlayerProfileManager> playerProfile{this};

    HudModeSelectStrategy modeSelectStrategy_{*this};
    HUDMode hudMode_ = HUDMode::Club;
    std::vector<Handle<HudElement>> elements_;
    std::vector<Handle<Component>> panels_;
    bool hudUpdateRequested_ = false, isPanelNew_ = false;
    std::vector<Area> covered_;
    std::optional<uint32_t> coveredAt_; /* how often the interface had changed its looks then */
};

}
