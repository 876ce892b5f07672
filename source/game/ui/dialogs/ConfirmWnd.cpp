/*
 * Fills one shared panel for each kind of message or question and hands the player's answer to the
 * caller's delegate. Each mode passes through Open, directly or by way of another mode, and Open
 * first wipes what the last question left behind. A mode's extras, such as a price, a level or a
 * cancel button, therefore have to be set after Open. The click handlers empty both delegates
 * before they run one, so an action is free to open the next question on the same panel.
 */
#include "game/ui/dialogs/ConfirmWnd.h"

#include "engine/interface/widgets/Icon.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"

namespace Quillfen::Liftora {

namespace {
constexpr size_t resourceRows = 4;

Words PlainOr(const std::string& text, const char* key) { return text.empty() ? Words::Key(key) : Words::Plain(text); }

// Covers three price types; for any other it logs an error and returns an empty alias, which Open
// takes as "no icon".
std::string_view IconAliasOf(Cost::CostType type) {
    if (type == Cost::CoinsOnly) return "coinsIcon";
    if (type == Cost::BucksOnly || type == Cost::ResourcesAndCoins) return "bucksIcon";
    Debug::LogError("Wrong price type {0}", NameOf(type));
    return {};
}
}

void ConfirmWnd::OnWake() {
    GenericView()->SetButtonCallback("btnConfirm", this, &ConfirmWnd::OnConfirmClick);
    GenericView()->SetButtonCallback("btnCancel", this, &ConfirmWnd::OnCancelClick);
}

void ConfirmWnd::DisableAll() {
    UIGenericView& view = *GenericView();
    view.HideChildren("background");
    view.HideChildren("icons");
    // The "icons" parent is switched on again although its children were just hidden, so that Open
    // only has to activate the one icon it wants.
    for (const char* const alias : {"header", "description", "icons"}) view.SetActive(alias, true);
    view.SetActive("btnCancel", false);
    view.SetText("btnCancelText", Words::Key("idCancel"));
    view.SetActive("BucksIcon", false);
    view.SetText("Bucks_Text", Words());
    currencies()->Clear();
    backgroundButton()->button.Set(false);
    for (const char* const alias : {"btnConfirm", "btnCancel"}) SetSpends(alias, false);
    onConfirm = onCancel = {};
}

void ConfirmWnd::SetSpends(std::string_view alias, bool spends) {
    GenericView()->GetComponent<Button>(alias)->spends.Set(spends);
}

// DisableAll has to run before anything is filled in, since it hides the icons and clears the
// delegates. With an empty alias no icon is activated, as for missing resources.
void ConfirmWnd::Open(ConfirmTypes mode, std::string_view iconAlias, Words header, Words description, Words okText) {
    DisableAll();
    Show(true);
    curType_ = mode;
    UIGenericView& view = *GenericView();
    if (!iconAlias.empty()) view.SetActive(iconAlias, true);
    view.SetText("header", std::move(header));
    view.SetText("description", std::move(description));
    view.SetText("btnConfirmText", std::move(okText));
}

// Must follow Open, which writes the caption that is blanked here and clears the currencies that
// are shown here. It also marks the confirm button as one that spends.
void ConfirmWnd::SetPrice(const ItemPrice& price) {
    GenericView()->SetActive("btnCancel", true);
    GenericView()->SetText("btnConfirmText", Words());
    SetSpends("btnConfirm", true);
    currencies()->Show(price.currencies);
}

void ConfirmWnd::ShowLevel(int level) {
    GenericView()->SetActive("levelInfo", true);
    GenericView()->SetText("levelInfoText", Words::Number(level));
}

// --------------------------------------------------------------------------------------------------------------- modes

void ConfirmWnd::OnCannotExpandConfirm(CannotExpandReason reason, int needLevel) {
    // The name of the reason becomes the middle part of the localisation key, so the two have to
    // stay in step.
    Open(ConfirmTypes::CannotExpand, "expandIcon", Words::Key("Expand.Unavailable.Header"),
         Words::Key(Format("Expand.{0}.Message", NameOf(reason))), Words::Key("idClose"));
    if (reason == CannotExpandReason::AvailableAtLevel) ShowLevel(needLevel);
}

// Lists coins first, if the price has any, and then the resources, over the rows res0 to res3.
// Coins and two resources fill res0 to res2 and switch res3 off. Entries after the fourth get no
// row.
void ConfirmWnd::OnNeedResources(const ItemPrice& price) {
    Open(ConfirmTypes::ResourceNE, {}, Words::Key("confirmNotEnoughRes"), {}, Words::Key("idOk"));
    std::vector<std::pair<std::string, int>> rows;
    if (const int coins = price.AmountOf(CurrencyType::Coins)) rows.emplace_back(Coins().GetIcon(), coins);
    for (const Commodity& resource : price.resources) rows.emplace_back(resource.type.GetIcon(), resource.amount);

    UIGenericView& list = *GenericView()->IsolateSubView("needResources");
    for (size_t at = 0; at < resourceRows; ++at) {
        const std::string row = Format("res{0}", at);
        list.SetActive(row, at < rows.size());
        // Rows past the end are only switched off; reading their entry would run beyond the
        // vector.
        if (at >= rows.size()) continue;
        list.SetSprite(row + "_icon", rows[at].first);
        list.SetText(row + "_text", Words::Number(rows[at].second));
    }
}

// A price of resources alone gets the list, and one of coins alone asks for coins. Any other
// price, mixed ones included, asks for RavUrora.
void ConfirmWnd::OnNeedMoney(const ItemPrice& price) {
    if (price.IsResourcesOnly()) return OnNeedResources(price);
    AskToAddMoney(price.IsCoinsOnly() ? CurrencyType::Coins : CurrencyType::RavUrora);
}

void ConfirmWnd::OnBucksNeeded() { AskToAddMoney(CurrencyType::RavUrora); }

void ConfirmWnd::AskToAddMoney(CurrencyType lacking) {
    const bool isCoins = lacking == CurrencyType::Coins;
    Open(ConfirmTypes::MoneyNE, isCoins ? "coinsIcon" : "bucksIcon",
         Words::Key(isCoins ? "confirmNotEnoughCoins" : "confirmNotEnoughBucks"),
         Words::Key(isCoins ? "confirmMoreCoins" : "confirmMoreBucks"), Words::Key("idAdd"));
    GenericView()->SetActive("btnCancel", true);
}

void ConfirmWnd::OnSellConfirm(Currency price, std::string header, std::string message) {
    // The caption stays empty because SetPrice puts the price in its place.
    Open(ConfirmTypes::Sell, "sellIcon", Words::Plain(std::move(header)), Words::Plain(std::move(message)), {});
    SetPrice(ItemPrice(price));
}

void ConfirmWnd::OnBuyConfirm(const Cost& price, std::string header, std::string message, std::string customIcon) {
    // The icon name is tested here, before it is moved away below. IconAliasOf is called only
    // without a custom icon, so an odd price type logs no error when the caller brings a picture.
    Open(ConfirmTypes::Buy, customIcon.empty() ? IconAliasOf(price.type) : "customIcon",
         Words::Plain(std::move(header)), Words::Plain(std::move(message)), {});
    GenericView()->SetSprite("customIcon", std::move(customIcon));
    SetPrice(price.ToItemPrice());
}

void ConfirmWnd::OnAdReward(int count) {
    Open(ConfirmTypes::Reward, "adIcon", Words::Key("confirmThankYou"), Words::Key("confirmCollectReward"),
         Words::Key("idCollect"));
    GenericView()->SetActive("BucksIcon", true);
    GenericView()->SetText("Bucks_Text", Words::Number(count));
}

void ConfirmWnd::OnStorageNotEnough() {
    Open(ConfirmTypes::StorageNE, "storageIcon", Words::Key("confirmStorageFullHeader"),
         Words::Key("confirmStorageFullmsg"), Words::Key("idUpgrade"));
    GenericView()->SetActive("btnCancel", true);
}

void ConfirmWnd::OnCustom(const Custom& content) {
    // Either a picture or a person selects the "customIcon" slot; with neither, the generic icon
    // is shown.
    const bool isGeneral = content.customIcon.empty() && !content.person;
    Open(ConfirmTypes::Custom, isGeneral ? "genericIcon" : "customIcon", Words::Plain(content.header),
         Words::Plain(content.text), PlainOr(content.okButtonText, "idOk"));
    UIGenericView& view = *GenericView();
    view.SetSprite("customIcon", content.customIcon);
    // Comes after the sprite because both write to the same slot, so a person wins over a picture.
    if (content.person) view.GetComponent<Icon>("customIcon")->icon.Set({{}, content.person.Get()});
    view.SetActive("btnCancel", content.cancelOn);
    // With a cancel button this is a question, so confirming counts as spending; without one it is
    // a plain message.
    SetSpends("btnConfirm", content.cancelOn);
    view.SetText("btnCancelText", PlainOr(content.cancelButtonText, "idCancel"));
    if (content.level > 0) ShowLevel(content.level);
}

void ConfirmWnd::OnCustomSkipAll(const Custom& content, int exp, int coins) {
    OnCustom(content);
    UIGenericView& view = *GenericView();
    view.SetActive("TotalReward", true);
    view.SetText("SkipAllCoinsText", Words::Number(coins));
    view.SetText("SkipAllExpText", Words::Number(exp));
}

// SetPrice comes last and overrides the content: the price replaces okButtonText, and the cancel
// button appears even if cancelOn is false.
void ConfirmWnd::OnCustom(const ItemPrice& price, const Custom& content, int exp, int coins) {
    OnCustomSkipAll(content, exp, coins);
    SetPrice(price);
}

void ConfirmWnd::OnCannotAddSportsmen(std::string_view cancelTextKey) {
    OnCustom({.header = Loc::Get("confirmCantAddPro"),
              .text = Loc::Get("confirmBenchFull"),
              .okButtonText = Loc::Get("idUpgrade"),
              .cancelOn = true,
              .cancelButtonText = Loc::Get(cancelTextKey)});
    // OnCustom has just activated the generic icon, as this content has neither picture nor
    // person. It is hidden again to make room for "sportsmenCoins".
    GenericView()->HideChildren("icons");
    GenericView()->SetActive("sportsmenCoins", true);
    SetSpends("btnCancel", true); // it may send a guest home
    // OnBackgroundClick reads this flag and then leaves the tap to the base class instead of
    // running onCancel. DisableAll resets it for the next question.
    backgroundButton()->button.Set(true);
}

// ------------------------------------------------------------------------------------------------------------- answers

void ConfirmWnd::OnConfirmClick() {
    // The action is taken out before Hide, because OnHide empties both delegates. Clearing them up
    // front also means that whatever the action assigns for a following question survives.
    const Delegate<void()> action = std::exchange(onConfirm, {});
    onCancel = {};
    const ConfirmTypes mode = curType_;
    // Sell and Paint keep the panel open while their action runs. Sell is hidden afterwards,
    // further down; for Paint this method does not hide it at all.
    if (mode != ConfirmTypes::Sell && mode != ConfirmTypes::Paint) Hide();
    if (action) action();
    if (mode == ConfirmTypes::Sell && curType_ == mode) Hide(); // unless the action has put another question
}

// Taking the action out first makes it run once: if it leaves the panel open, a second click finds
// no action and hides the panel.
void ConfirmWnd::OnCancelClick() {
    const Delegate<void()> action = std::exchange(onCancel, {});
    onConfirm = {};
    if (action)
        action();
    else
        Hide();
}

void ConfirmWnd::OnBackgroundClick() {
    // Where the second button is a choice of its own, closing the panel must not make that choice.
    if (backgroundButton()->button()) return UIBaseView::OnBackgroundClick();
    OnCancelClick();
}

// Drops both actions however the panel goes away, so that an old answer cannot reach a caller
// later.
void ConfirmWnd::OnHide() {
    onConfirm = onCancel = {};
    UIBaseView::OnHide();
}

}
