#include "game/core/framework/NextDayDetector.h"

#include "game/core/framework/Debug.h"
#include "game/core/framework/ICoroutineProvider.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/IDateTime.h"

namespace Quillfen::Liftora {

namespace {
int DaysBetween(DateTime from, DateTime to) { return static_cast<int>((to - from).Ticks() / TimeSpan::perDay); }
}

void NextDayDetector::OnInjected() {
    yesterday_ = Today();
    coroutineProvider->PerformOnUpdate({this, &NextDayDetector::Update});
}

DateTime NextDayDetector::Today() const { return dateTime->Now().Date(); }

TimeSpan NextDayDetector::TimeToNextDay() const {
    const DateTime now = dateTime->Now();
    return TimeSpan(TimeSpan::perDay) - (now - now.Date());
}

void NextDayDetector::Update() {
    const DateTime today = Today();
    if (today > yesterday_) {
        BeginToday(DaysBetween(std::exchange(yesterday_, today), today));
    } else if (today < yesterday_) {
        Debug::LogWarning("[NextDayDetector] DaysCount <= 0. DC = '{0}', today = '{1}', yesterday = '{2}', "
                          "utcnow = '{3}', now = '{4}'",
                          DaysBetween(yesterday_, today), today.Text(), yesterday_.Text(), dateTime->UtcNow().Text(),
                          dateTime->Now().Text());
        Debug::LogError("[NextDayDetector] Zero or negative days passed. This is wrong, ignored!");
        yesterday_ = today; // or no day would begin until the clock is there again
    }
}

void NextDayDetector::OnPostLoad(TimeSpan timePassedSinceSave) {
    const int days = DaysBetween((dateTime->Now() - timePassedSinceSave).Date(), Today());
    Debug::Log("[NextDayDetector] Days passed {0}", days);
    BeginToday(days);
}

/*  A date that has begun before comes again when the clock was set back and is right again. Others are remembered one
    by one, so a clock that was a year ahead for once keeps no day from beginning.  */
void NextDayDetector::BeginToday(int daysPassed) {
    constexpr size_t memoryDays = 31;
    if (std::ranges::count(begunDays_, Today()) > 0) return;
    if (begunDays_.size() == memoryDays) begunDays_.erase(begunDays_.begin());
    begunDays_.push_back(Today());
    if (daysPassed > 0) newDayStarted->Dispatch(daysPassed);
}

}
