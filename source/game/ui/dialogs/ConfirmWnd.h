/*  The gym's general pop-up: one panel, filled in one of several modes, with an OK button and sometimes a way to
    cancel. Each mode shows the panel and forgets the actions of the caller before, so a caller sets his afterwards:

        ConfirmWnd& confirm = GUIRoot::View<ConfirmWnd>();
        confirm.OnSellConfirm(price, Loc::Get("ConfirmSellEquipmentHeader"), Loc::Get("ConfirmSellEquipmentMessage"));
        confirm.onConfirm = {this, &EditMode::Sell};

    At most one action runs for each question. Texts that are passed in are in the player's language already.  */
#pragma once

#include "game/gym/rooms/CannotExpandReason.h"
#include "game/player/economy/Cost.h"
#include "game/ui/views/UIBaseView.h"
#include "game/ui/widgets/CurrenciesListView.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class ConfirmWnd : public UIBaseView, public IDetour {
public:
    enum class ConfirmTypes { Invalid, CannotExpand, ResourceNE, Paint, Sell, Buy, MoneyNE, Reward, StorageNE, Custom };

    /*  The texts of a question, as in confirm.OnCustom({.header = …, .text = …, .cancelOn = true}).  */
    struct Custom {
        std::string header, text;
        std::string okButtonText = {}; /* "OK" without one */
        bool cancelOn = false;
        std::string cancelButtonText = {}; /* "Cancel" without one */
        int level = 0;                     /* shown when above 0 */
        std::string customIcon = {};
        Handle<Object> person = {}; /* whose face it shows in place of an icon; his actor */
    };

    Setting<Handle<CurrenciesListView>> currencies{this, "currencies"};
    Setting<Handle<Button>> backgroundButton{this, "backgroundButton"};

    Delegate<void()> onConfirm;
    /*  Runs in place of hiding the panel, so it has to hide it if it wants that.  */
    Delegate<void()> onCancel;

    WindowType GetWindowType() const override { return WindowTypes::PopUp(); }
    ConfirmTypes CurType() const { return curType_; } /* Nothing shipped uses it yet. */

    // The modes.
    void OnCannotExpandConfirm(CannotExpandReason reason, int needLevel);
    void OnNeedResources(const ItemPrice& price);
    void OnNeedMoney(const ItemPrice& price);
    void OnBucksNeeded();
    void OnSellConfirm(Currency price, std::string header, std::string message);
    void OnBuyConfirm(const Cost& price, std::string header, std::string message, std::string customIcon = {});
    void OnAdReward(int count);
    void OnStorageNotEnough();
    void OnCustom(const Custom& content);
    /*  Also shows the reward for finishing all guests at once.  */
    void OnCustomSkipAll(const Custom& content, int exp, int coins);
    void OnCustom(const ItemPrice& price, const Custom& content, int exp, int coins);
    void OnCannotAddSportsmen(std::string_view cancelTextKey);
    /*  Puts a price on the OK button, in place of its caption, and offers to cancel.  */
    void SetPrice(const ItemPrice& price);

    void OnConfirmClick();
    void OnCancelClick();
    /*  The close button and the back key cancel, too.  */
    void OnBackgroundClick() override;

private:
    void OnWake() override;
    void OnHide() override;
    void DisableAll();
    /*  A message may be put away at once, but a question must have been read.  */
    void SetSpends(std::string_view alias, bool spends);
    /*  Resets and shows the panel with what every mode has.  */
    void Open(ConfirmTypes mode, std::string_view iconAlias, Words header, Words description, Words okText);
    void AskToAddMoney(CurrencyType lacking);
    void ShowLevel(int level);
    void OnBackgroundButtonClicked() { OnTapBeside(); }

    Operation onBackgroundButtonClicked_{this, "OnBackgroundButtonClicked", &ConfirmWnd::OnBackgroundButtonClicked};
    ConfirmTypes curType_ = ConfirmTypes::Invalid;
};

}
