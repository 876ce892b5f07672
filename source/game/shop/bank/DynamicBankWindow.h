/*  The dynamic bank's window, with a tab for each currency and one for the rest, and the
    badge that tells of its gifts.  */
#pragma once

#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"
#include "engine/interface/widgets/WidgetSurface.h"
#include "game/shop/bank/DynamicBankSignals.h"
#include "game/shop/bank/DynamicBankWindowOptions.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class IPlayerProfileManager;
class ITutorialRunningProvider;
class IWallet;
class LogicDynamicBank;
namespace Signals {
class AccountValueChanged;
}

/*  The shelf of one tab. While it is open, its tab is tinted.  */
class TabPlacement : public Component {
public:
    Setting<DynamicBankConfig::TabName> tabName{this, "TabName"};
    Setting<Handle<SceneObject>> bigElementsPlacement{this, "BigElementsPlacement"};
    Setting<Handle<SceneObject>> smallElementsPlacement{this, "SmallElementsPlacement"};
    Setting<Handle<SceneObject>> tabButton{this, "TabButton"};

private:
    void OnEnabled() override;
    void OnDisabled() override;

    Setting<Handle<WidgetSurface>> buttonSprite{this, "ButtonSprite"};
    Setting<Fill> buttonColor{this, "ButtonColor"};
    Fill plainColor_;
};

class DynamicBankWindowViewModel : public WindowViewModel {
public:
    using TabName = DynamicBankConfig::TabName;

    /*  Opens the window on the tab of that currency; None has the last one.  */
    void Init(CurrencyType currency);
    CurrencyType OpenedCurrency() const;

private:
    void OnDestroyed() override;
    void OpenTab(TabName tab);
    void ShowCounter();

    void AddTutorialItem();
    void AddDailyItems();
    void AddPacks();
    void AddConversions();
    /*  Adds it at the end of its tab's shelf. The tab's button then shows, but not for a gift for a video alone.  */
    template <class Cell, class Row> void AddCell(const Setting<Handle<SceneObject>>& prefab, const Row& row);

    Inject<LogicDynamicBank> logicDynamicBank{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IWallet> wallet{this};
    Inject<ITutorialRunningProvider> tutorialRunningProvider{this};
    Inject<Signals::AccountValueChanged> accountValueChanged{this};

    Setting<Handle<SceneObject>> bigItem{this, "bigItem"}, smallItem{this, "smallItem"}, freeItem{this, "freeItem"},
        adItem{this, "adItem"}, convertableItem{this, "convertableItem"};
    Setting<std::vector<Handle<TabPlacement>>> tabContainers{this, "TabContainers"};
    Setting<Handle<SceneObject>> currencyCounterTab{this, "CurrencyCounterTab"};
    Setting<Handle<Text>> currencyCounterText{this, "CurrencyCounterText"};
    Setting<Handle<Icon>> currencyCounterIcon{this, "CurrencyCounterIcon"};
    Operation openTab_{this, "OpenTab", &DynamicBankWindowViewModel::OpenTab};

    TabName openedTab_ = TabName::RavUrora;
};

class DynamicBankWindowView : public WindowOf<DynamicBankWindowViewModel, DynamicBankWindowOptions>,
                              public IReopenable,
                              public IDetour {
public:
    WindowType GetWindowType() const override { return WindowTypes::DynamicBankWindow(); }
    bool IsUniqueWindow() const override { return true; }
    std::shared_ptr<const IWindowOptions> OptionsNow() const override {
        return std::make_shared<DynamicBankWindowOptions>(viewModel->OpenedCurrency());
    }

private:
    void ParseOptions(const DynamicBankWindowOptions& options) override { viewModel->Init(options.currencyType); }
};

/*  Sits on a counter of the HUD, and shows while a gift waits in that currency's tab.  */
class FreeItemAvailableBadge : public MediatedView {
    void OnStart() override;
    void Refresh();

    Setting<DynamicBankConfig::TabName> tabName{this, "tabName"};
    Inject<LogicDynamicBank> logicDynamicBank{this};
    Inject<Signals::FreeItemAvailable> freeItemAvailable{this};
    Inject<Signals::AdItemAvailable> adItemAvailable{this};
    Inject<Signals::DisableBankBadge> disableBankBadge{this};
};

}
