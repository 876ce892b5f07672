/*
 * Works out the face of a zone's sign. Refresh chooses the class of face, ShowFace makes it
 * current or keeps the one that fits, and the values are then set on it. Zones that must be
 * unlocked choose by the state of their feature, and reach the status icons only once it can be
 * used.
 */
#include "game/gym/map/ZoneInfoProvider.h"

#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/player/skip/ISkippable.h"

namespace Quillfen::Liftora {

float UnlockingZone::TimeProcess() const {
    // No process, or one without length, counts as finished, which also keeps the division from
    // zero. With 10 of 40 seconds left the result is 0.75.
    if (!timedProcess || timedProcess->TotalTime() <= 0) return 1;
    return 1 - timedProcess->TimeLeft() / timedProcess->TotalTime();
}

std::string UnlockingZone::TimeText() const {
    const float secondsLeft = timedProcess ? timedProcess->TimeLeft() : 0;
    return secondsLeft < 1 ? Loc::Get("idCompleted") : PrintHelper::GetTimeString(secondsLeft);
}

void ZoneWithTextTemplate::Show(std::string picture, int count) {
    sprite_.Set(std::move(picture));
    text_.Set(std::to_string(count));
    isAvailable_.Set(count > 0);
}

std::string ZoneInfoProvider::Name() const { return Loc::Get(ZoneNameKey()); }

void ZoneInfoProvider::ShowStatusIcons() {
    Map<std::string, int> counts;
    for (const std::string& sprite : GetStatusIcons()) ++counts.GetOrAdd(sprite);
    std::vector<std::pair<std::string, int>> commonestFirst(counts.begin(), counts.end());
    // The sort is stable, so kinds with equal counts keep the order in which the map gave them.
    std::ranges::stable_sort(commonestFirst, std::greater(), &std::pair<std::string, int>::second);

    std::vector<ZoneInfoStatusIcon> icons;
    std::vector<ZoneInfoStatusGroup> groups;
    for (const auto& [sprite, count] : commonestFirst) {
        // One A and two Bs become the icons B, B, A and the groups B with "2" and A with no
        // number.
        icons.insert(icons.end(), count, {sprite});
        groups.push_back({sprite, count > 1 ? std::to_string(count) : ""});
    }
    auto& face = ShowFace<UnlockedZone>();
    face.infoIcons.Set(std::move(icons));
    face.groups.Set(std::move(groups));
}

void UnblockableZoneInfoProvider::Refresh() {
    using enum CanUseFeatureResult::ResultType;
    // A pending feature without a process ends at the locked face, since there would be no time to
    // show.
    const CanUseFeatureResult::ResultType state = FeatureAvailable().type;
    if (state == CanUse)
        ShowStatusIcons();
    else if (state == AvailableForUnlock)
        ShowFace<AvailableForUnlockZone>();
    else if (state == Pending && TimedProcess())
        ShowFace<UnlockingZone>().timedProcess = TimedProcess();
    else
        ShowFace<LockedZone>();
}

}
