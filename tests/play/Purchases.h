/*  Buying for real money, as the player of a playthrough does it, and a store that goes wrong when it is told to.  */
#pragma once

#include "engine/files/Files.h"
#include "platform/store/LocalStore.h"
#include "play/Chores.h"
#include "play/Playthrough.h"

#include <csignal>

namespace Quillfen::Liftora {

struct TroubledStore : LocalStore {
    enum class Trouble { None, SignedOut, FetchFails };
    explicit TroubledStore(Trouble trouble = Trouble::None)
        : trouble(trouble) {}

    void Deliver(const std::string& productId) override {
        for (int times = 0; times < answers; ++times) LocalStore::Deliver(productId);
    }
    void Initialize(std::vector<CatalogProduct> catalog, Handle<IStoreListener> listener) override {
        if (trouble == Trouble::SignedOut) return serviceDisconnected();
        LocalStore::Initialize(std::move(catalog), listener);
    }
    Task<std::optional<InitializationFailureReason>> Fetch(std::vector<std::string>) override {
        if (trouble == Trouble::FetchFails) co_return InitializationFailureReason::PurchasingUnavailable;
        co_return std::nullopt;
    }

    void ConfirmPendingPurchase(const StoreProduct& product) override {
        if (diesBeforeConfirming) std::raise(SIGKILL);
        LocalStore::ConfirmPendingPurchase(product);
    }

    const Trouble trouble;
    int answers = 1; /* for each purchase */
    bool diesBeforeConfirming = false;
};

inline void UseTroubledStore(Playthrough& play) {
    play.InApp([](Context& app) { app.Bind<TroubledStore, IStoreService>().Shared(); });
}

/*  Changes a text in a shipped table, as a remote configuration might.  */
inline void ChangeTable(Playthrough& play, const std::string& file, const std::string& from, const std::string& to) {
    const std::string path = "content/BalanceTables/" + file;
    std::string text = ReadText(path).value();
    play.Install(path, text.replace(text.find(from), from.size(), to));
}

inline void UseOlderBanks(Playthrough& play) {
    play.Install("content/BalanceTables/DynamicBankConfig.json", R"({"ShouldUseDynamicBank": false})");
}

/*  How many purchases the store holds unfinished, by its file.  */
inline size_t LedgerSize() { return Json::Parse(ReadText(LocalStore::LedgerPath()).value_or("{}")).Size(); }

/*  Closes the window of thanks when its button has come, and waits until the goods have landed.  */
inline void CollectPurchase(Playthrough& play) {
    play.WaitUntil("the thanks", [&] { return TapIfInReach(play, play.Find("Done/Collect"), 1.5); });
}

}
