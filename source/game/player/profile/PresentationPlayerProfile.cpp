#include "game/player/profile/PresentationPlayerProfile.h"

#include "game/player/economy/IWallet.h"
#include "game/player/storage/IStorage.h"

namespace Quillfen::Liftora {

int PresentationPlayerProfileBase::GetCoins() const { return wallet->GetAmountOf(CurrencyType::Coins); }

int PresentationPlayerProfileBase::GetRavUrora() const { return wallet->GetAmountOf(CurrencyType::RavUrora); }

Handle<IStorage> PresentationPlayerProfileGame::GetStorage() const { return storage.Get(); }

}
