/*
 * Gives the store its list of products and stands in for its purchase window. The list is read
 * once the services are there; after that, a question goes to the front, which copies the dialog
 * from its prefab, fills it in and hands back the task of its answer. The dialog completes that
 * task and destroys itself. One dialog at most is open at a time, and a reload of the game removes
 * it.
 */
#include "game/shop/iap/TestStore.h"

#include "engine/Facts.h"
#include "engine/files/Resources.h"
#include "engine/motion/Tween.h"
#include "engine/objects/World.h"
#include "engine/records/Table.h"
#include "game/core/localization/Loc.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/DebugSettings.h"
#include "game/core/state/Game.h"
#include "game/shop/catalog/ShopTables.h"
#include "game/shop/iap/InAppItem.h"
#include "game/shop/iap/InAppPurchasesProcessor.h"
#include "game/ui/views/UIBaseView.h"

namespace Quillfen::Liftora {

void StoreSetup::OnInjected() {
    // Emptied first, so a missing table leaves no products at all. Entries are then added one by
    // one, and inactive ones are passed over.
    catalog_.clear();
    const Shared<std::string> table = Resources::Load<std::string>("BalanceTables/IAP_iOS");
    if (!table) return;
    Guard("[Store] reading the list of products", [&] {
        for (const auto& [id, entry] : Table(*table).ById<std::string, IAPEntryData>())
            if (entry.active) catalog_.push_back({id, entry.defaultCost});
    });
}

std::optional<IAPManager::InitState> StoreSetup::SimulatedState() const {
    switch (debugSettings->Data().storeInitialization) {
    case StoreInitDebugState::SimulateIndefiniteInitTime: return IAPManager::InitState::Pending;
    case StoreInitDebugState::SimulateInitFailure: return IAPManager::InitState::Failed;
    case StoreInitDebugState::SimulateNotLoggedIn: return IAPManager::InitState::NotLoggedIn;
    // Any other setting simulates nothing, which is told apart from a simulated state by the empty
    // optional.
    default: return std::nullopt;
    }
}

/*  It grows from nothing, so the second half of a double tap finds no button.  */
void TestStoreDialog::OnWake() {
    panel()->transform.SetLocalScale(0);
    ScaleTo(*panel(), 1, UIBaseView::windowOpeningTime).With(UIBaseView::windowOpeningType).InRealTime();
}

void TestStoreDialog::Choose(Choice choice) {
    // The answer comes before the destruction, because it belongs to this component and goes with
    // the object.
    chosen.TryComplete(choice);
    GetObject().Destroy();
}

bool TestStoreDialog::OnBackKey() {
    Choose(Choice::Cancel);
    return true;
}

void TestStoreFront::OnInjected() { switchGameState->AddListener(this, &TestStoreFront::OnGameStateChanged); }

void TestStoreFront::OnGameStateChanged(GameState state) {
    if (state == GameState::Reloading && dialog_) dialog_->GetObject().Destroy();
}

Task<ITestStoreFront::Choice> TestStoreFront::Ask(StoreProduct product, FakeStoreUiMode mode) {
    const Shared<SceneObject> prefab = Resources::Load<SceneObject>("TestStoreDialog");
    const auto layer = World::Find("Global UI/Windows");
    // A second question while a dialog is open is cancelled at once and leaves the first one
    // alone. Nothing here resets dialog_, so this relies on the handle reading as empty once its
    // dialog is destroyed.
    if (dialog_ || !prefab || !layer) return Task<Choice>::Of(Choice::Cancel);

    // There may be no item for the product: the icon then stays blank and the message shows the
    // bare product id.
    const Handle<InAppItem> item = purchasesProcessor->FindShopItemByIapProductId(product.id);
    dialog_ = World::Copy(*prefab, layer).Get<TestStoreDialog>();
    dialog_->icon.Set(item ? item->Icon() : std::string());
    dialog_->message.Set(
        Loc::Get("TestStore.Message", item ? item->LocalName() : product.id, product.metadata.localizedPriceString));
    dialog_->isForDevelopers.Set(mode == FakeStoreUiMode::DeveloperUser && Facts::Current().isDebugBuild);
    return dialog_->chosen.GetTask();
}

ProductMetadata TestStoreFront::PriceTag(const Decimal& cost) const {
    const Loc::LocalizationLanguageItem& language = Loc::Instance().CurrentLanguageInfo();
    // Two decimals, with the separators of the current language: 1234.5 becomes 1.234,50 where the
    // point is a comma and a dot parts the thousands. The currency code stays EUR in every
    // language.
    const std::string number =
        FormatList("{0:N2}", std::array{Argument(cost)}, {language.point, language.betweenThousands});
    return {Loc::Get("TestStore.Price", number), cost, "EUR"};
}

}
