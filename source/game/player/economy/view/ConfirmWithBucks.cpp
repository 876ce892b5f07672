/*
 * Each OnNeed method turns a shortage into rows of icon and text and passes them to Open, which
 * ends the former question, fills the view and shows it. Answered then waits on answer_, which the
 * confirm button completes with true. Cancelling, hiding or opening anew goes through
 * ForgetQuestion, which completes it with false and clears the four actions.
 */
#include "game/player/economy/view/ConfirmWithBucks.h"

#include "game/core/localization/PrintHelper.h"
#include "game/player/economy/view/AmountFormatters.h"
#include "game/ui/widgets/Icons.h"

namespace Quillfen::Liftora {

namespace {
// Rows are addressed as "res0" to "res3".
constexpr size_t mostMissingRows = 4;
}

void ConfirmWithBucks::OnWake() {
    GenericView()->SetButtonCallback("btnShop", this, &ConfirmWithBucks::OnOpenShopClick);
    GenericView()->SetButtonCallback("btnConfirm", this, &ConfirmWithBucks::OnConfirmClick);
}

void ConfirmWithBucks::OnNeedResources(const ItemPrice& costShortage, bool shopOn, bool confirmOn) {
    std::vector<Row> rows;
    for (const Currency& money : costShortage.currencies)
        rows.push_back({money.GetIcon(), PrintHelper::FormatCurrencyAmount(money.amount)});
    for (const auto& [kind, amount] : costShortage.resources) {
        rows.push_back({kind.GetIcon(), AmountFormatters::Times(amount)});
        // With one currency and five resources, the first three resources are listed and the other
        // two left out.
        if (rows.size() >= mostMissingRows) break;
    }
    Open(costShortage.IsCoinsOnly() ? "confirmNotEnoughCoins" : "confirmNotEnoughRes", rows, shopOn, confirmOn);
}

void ConfirmWithBucks::OnNeedResources2(const ItemPrice& costShortage, int bucksExtra, bool shopOn, bool confirmOn) {
    // Open does not touch this text, so it can be set beforehand.
    GenericView()->SetText("btnConfirmText", Words::Number(bucksExtra));
    OnNeedResources(costShortage, shopOn, confirmOn);
}

void ConfirmWithBucks::OnNeedSportsmen(const std::vector<SportsmanCostUnit>& members, int bucksPrice) {
    std::vector<Row> rows;
    for (const auto& [type, count] : members)
        if (rows.size() < mostMissingRows)
            rows.push_back({GUICollections::GetSportsmanIcon(type), AmountFormatters::Times(count)});
    GenericView()->SetText("btnConfirmText", Words::Number(bucksPrice));
    Open("laneQuestNotEnoughSportsmans", rows, /*shopOn=*/false, /*confirmOn=*/true);
}

void ConfirmWithBucks::Open(const char* headerKey, const std::vector<Row>& rows, bool shopOn, bool confirmOn) {
    // Whoever still waits for an earlier question gets false, and his actions cannot run for the
    // new one. Callers therefore set theirs after opening.
    ForgetQuestion();
    UIGenericView& view = *GenericView();
    view.SetText("header", Words::Key(headerKey));
    view.SetActive("btnShop", shopOn);
    view.SetActive("btnConfirm", confirmOn);
    UIGenericView& list = *view.GetSubView("needResources");
    // Rows left from a longer list would otherwise stay visible.
    list.HideItems();
    for (size_t at = 0; at < rows.size(); ++at) {
        const std::string row = Format("res{0}", at);
        // The empty part stands for the row itself, as "res0" beside "res0_icon" and "res0_text".
        for (const char* const part : {"", "_icon", "_text"}) list.SetActive(row + part, true);
        list.SetSprite(row + "_icon", rows[at].icon);
        list.SetText(row + "_text", rows[at].text);
    }
    Show(true);
}

Task<bool> ConfirmWithBucks::Answered() {
    if (!IsVisible()) co_return false; // the window manager has refused it
    const bool yes = co_await answer_.GetTask();
    if (!yes) co_await NextFrame(); // another window may just be opening, and the caller may want to open one too
    co_return yes;
}

void ConfirmWithBucks::OnOpenShopClick() {
    // The action is taken out before it runs, so it serves one press; without one, the button just
    // hides the pop-up.
    if (const Delegate<void()> action = std::exchange(onOpenShop, {}))
        action();
    else
        Hide();
}

void ConfirmWithBucks::OnConfirmClick() {
    // Runs while the question is still open.
    if (const Delegate<void()> before = std::exchange(onBeforeConfirm, {})) before();
    const Delegate<void()> action = onConfirm;
    // Action and answer are taken out first, since ForgetQuestion, here and again in OnHide, would
    // clear the one and complete the other with false.
    Completion<bool> answer = std::exchange(answer_, {});
    ForgetQuestion();
    if (IsVisible()) Hide();
    if (action) action();
    // Last, so that onConfirm has run before the waiting caller goes on.
    answer.Complete(true);
}

void ConfirmWithBucks::OnBackgroundClick() {
    // Kept aside, because ForgetQuestion clears it.
    const Delegate<void()> action = onCancel;
    ForgetQuestion();
    UIBaseView::OnBackgroundClick();
    if (action) action();
}

void ConfirmWithBucks::OnHide() {
    // Covers every hiding that no button caused: the waiting caller gets false instead of waiting
    // on.
    ForgetQuestion();
    UIBaseView::OnHide();
}

void ConfirmWithBucks::ForgetQuestion() {
    onOpenShop = onBeforeConfirm = onConfirm = onCancel = {};
    // A fresh answer is in place before the old one completes, so code resumed by it can open a
    // new question without losing it.
    std::exchange(answer_, {}).Complete(false);
}

}
