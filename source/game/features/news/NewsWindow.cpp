/*
 * Turns the provider's letters into view models and pays out their gifts. The window's view model
 * builds its list once, at the start, and opens the first letter; later LoadNewsContent opens the
 * one that toggleGroupIndex points to.
 */
#include "game/features/news/NewsWindow.h"

#include "game/core/localization/Loc.h"
#include "game/features/news/NewsEntry.h"
#include "game/player/rewards/IRewarder.h"

namespace Quillfen::Liftora {

void NewsViewModel::Show(std::shared_ptr<const NewsEntry> entry, const std::string& defaultIcon) {
    entry_ = std::move(entry);
    message.Set(entry_->TextIn(Loc::Instance().CurrentLanguageInfo().languageId));
    newsImage.Set(entry_->picture.empty() ? defaultIcon : entry_->picture);
    isAcquired.Set(entry_->isAcquired);
    hasCurrencyReward.Set(!entry_->currenciesReward.empty());

    const auto gifts = MakeShared<ItemPriceViewModel>();
    gifts->currencies.Clear();
    for (const Currency& gift : entry_->currenciesReward)
        gifts->currencies.Add(MakeShared<SingleCurrencyViewModel>(gift));
    currenciesRewards.Set(gifts);
}

void NewsViewModel::GetReward() {
    // The mark comes before the payment, so a second press ends here and pays nothing. A letter
    // without gifts is only marked.
    if (!newsProvider->MarkAsAcquired(*entry_)) return;
    isAcquired.Set(true);
    Rewards gifts;
    for (const Currency& gift : entry_->currenciesReward)
        gifts.push_back(MakeShared<CurrencyReward>(gift, SpendingInfo{"Mailbox Reward", "Currency"}));
    if (!gifts.empty()) rewarder->GiveRewards(gifts);
}

void NewsWindowViewModel::OnStart() {
    for (const std::shared_ptr<const NewsEntry>& entry : newsProvider->GetNews()) {
        const Shared<NewsViewModel> letter = binder->Create<NewsViewModel>();
        letter->Show(entry, defaultIcon());
        allNews.Add(letter);
    }
    newsChosen.Set(!allNews.IsEmpty());
    // Set before the content is loaded, which reads it. The first letter is the newest, as GetNews
    // sorts them so.
    toggleGroupIndex.Set(1);
    LoadNewsContent();
}

void NewsWindowViewModel::LoadNewsContent() {
    const int place = toggleGroupIndex() - 1;
    // Index 0 gives place -1, and index 4 of three letters gives place 3; both leave the open
    // letter as it is. In an empty mailbox no letter is opened.
    if (place >= 0 && place < std::ssize(allNews())) currentNews.Set(allNews[static_cast<size_t>(place)]);
}

}
