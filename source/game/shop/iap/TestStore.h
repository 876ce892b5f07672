/*  The game's side of the store: its list of products, and the test store's question, which lies over the whole screen
    as a real store's would.  */
#pragma once

#include "engine/interface/binding/Property.h"
#include "engine/objects/Component.h"
#include "engine/objects/Operation.h"
#include "game/ui/windows/IBackKeyTaker.h"
#include "platform/store/IAPManager.h"
#include "platform/store/LocalStore.h"

namespace Quillfen::Liftora {

class DebugSettings;
class InAppPurchasesProcessor;
enum class GameState;
namespace Signals {
class SwitchGameState;
}

/*  The products are those of the table that ships with the game: a remote one cannot add any to the store.  */
class StoreSetup : public Object, public IStoreSetup {
public:
    const std::vector<CatalogProduct>& Catalog() const override { return catalog_; }
    std::optional<IAPManager::InitState> SimulatedState() const override;

private:
    void OnInjected() override;

    Inject<DebugSettings> debugSettings{this};
    std::vector<CatalogProduct> catalog_;
};

class TestStoreDialog : public Component, public IBackKeyTaker {
public:
    using Choice = ITestStoreFront::Choice;

    Property<std::string> icon{this, "Icon"};
    Property<std::string> message{this, "Message"};
    Property<bool> isForDevelopers{this, "IsForDevelopers"};
    Answer<Choice> chosen{this, Choice::Cancel};

private:
    void OnWake() override;
    void Choose(Choice choice);
    Rank BackKeyRank() const override { return Rank::WholeScreen; }
    bool OnBackKey() override;

    Setting<Handle<SceneObject>> panel{this, "panel"};
    Operation choose_{this, "Choose", &TestStoreDialog::Choose};
};

class TestStoreFront : public Object, public ITestStoreFront {
public:
    Task<Choice> Ask(StoreProduct product, FakeStoreUiMode mode) override;
    ProductMetadata PriceTag(const Decimal& cost) const override;

private:
    void OnInjected() override;
    void OnGameStateChanged(GameState state);

    Inject<Signals::SwitchGameState> switchGameState{this};
    InjectLate<InAppPurchasesProcessor> purchasesProcessor{this};
    Handle<TestStoreDialog> dialog_;
};

}
