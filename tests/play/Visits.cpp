/*
 * Plays a regular player's game, visit after visit, until he reaches a level, and measures how
 * long each level takes, what he earns and how long nothing new happens. PlayToLevel repeats
 * PlayOneVisit, which enters, opens the books on the gym's signals and lets the player act. The
 * measuring happens in the check that PlayFor hands over for deciding when the visit ends: it
 * moves the played time on, takes the news out of the books and closes the account of each level.
 * Environment variables choose the start, the hands and what is told or kept.
 */
#include "play/Visits.h"

#include "game/core/saves/storage/LocalSaveWorker.h"
#include "game/features/juicebar/JuiceBarEvents.h"
#include "game/gym/rooms/RoomCapacity.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "play/Club.h"
#include "play/Guests.h"
#include "play/Pieces.h"
#include "play/Riches.h"

#include <numeric>

namespace Quillfen::Liftora {

namespace {
// In seconds of play, over all visits: after ten minutes without a single coin the run is given up
// as stuck.
constexpr double longestWithoutPay = 600;
// The four add up to 24 hours, so four visits make a day, the last absence being the night.
constexpr double hoursAway[] = {4.5, 5.5, 4, 10}; /* less the visit itself */

// Two benches and a treadmill come out as "bench 2, treadmill 1", in the order of the names; an
// empty map gives an empty text.
std::string Listed(const std::map<std::string, int>& counts) {
    std::string listed;
    for (const auto& [name, count] : counts) listed += Format("{0}{1} {2}", listed.empty() ? "" : ", ", name, count);
    return listed;
}

/*  What keeps a guest from all that he wants, the least of it first.  */
enum class Obstacle { Use, Wear, Delivery, Weakness, Price };
// Indexed by Obstacle, so the order of the two must stay the same.
constexpr const char* obstacleNames[] = {"in use", "broken", "being delivered", "not upgraded", "not bought"};

// Goes through every piece that would serve one of his open wishes and keeps the smallest
// obstacle, which is why the order of the enum matters. With one such piece broken and another not
// upgraded the answer is Wear. Price remains when he owns no such piece at all.
Obstacle ObstacleOf(Playthrough& play, const PersonVisitor& guest) {
    Obstacle least = Obstacle::Price;
    for (const VisitorQuestObjectiveData& wish : guest.OpenObjectives())
        for (const auto& [id, piece] : PiecesOf(play).Equipments()) {
            const EstateType& type = piece->GetEstateType();
            if (wish.exercise ? wish.exercise->equipment != piece->Data().estateType
                              : !type.stats.Get(wish.exerciseType))
                continue;
            least = std::min(least, piece->IsInDelivery()                                ? Obstacle::Delivery
                                    : piece->IsBroken() || piece->IsRepairing()          ? Obstacle::Wear
                                    : piece->UpgradeLevel() < wish.equipmentUpgradeLevel ? Obstacle::Weakness
                                                                                         : Obstacle::Use);
        }
    return least;
}

int TotalOf(const std::map<std::string, int>& counts) {
    return std::accumulate(counts.begin(), counts.end(), 0,
                           [](int sum, const auto& each) { return sum + each.second; });
}

/*  Leaves out what the trainers have earned while he was away.  */
int EarnedByPlaying(const std::map<std::string, int>& income) {
    const auto gifts = income.find("TrainerIdleReward");
    return TotalOf(income) - (gifts == income.end() ? 0 : gifts->second);
}
}

/*  What he earns, and what has paid it.  */
struct Visits::Books : Object {
    // This event does not belong to a gym, so it is joined once here, while the gym's signals are
    // joined again in OpenBooks.
    Books() { CompleteJuiceQuest::Event.Add(this, &Books::OnJuicePaid); }
    // Achievements are news whatever they pay in, but only coins enter the books. The running
    // number keeps each goal's name unique, because NoteNews ignores a name that it has seen
    // before.
    void OnGained(const SpendingParameters& gain) {
        const std::string& source = gain.info.itemType;
        if (source.starts_with("Achievement")) news.push_back(Format("Achievement {0}", ++goals));
        if (gain.currencyName != "Coins") return;
        if (source == "DailyQuest") news.push_back(Format("DailyQuest {0}", ++goals));
        Enter(gain.info.itemType, gain.amount);
        if (gain.info.itemType == "ClientQuest") lastPay = gain.amount;
        isPaid = true;
    }
    /*  The guests of the bar pay as those of the gym do.  */
    void OnJuicePaid() {
        // Moves the last payment from one source to the other: 80 coins booked as "ClientQuest"
        // are taken back and booked as "Juice", and the total stays the same. This needs the gain
        // to have been reported before this event.
        Enter("ClientQuest", -lastPay);
        Enter("Juice", lastPay);
    }
    void OnSpent(const SpendingParameters& cost) {
        if (cost.currencyName != "Coins") return;
        const std::string what = cost.info.itemType + " " + cost.info.itemId;
        spentInVisit[what] += cost.amount;
        news.push_back(what);
        // What he pays for these is taken off the income, so this source can be negative and the
        // total is what he really gains.
        if (cost.info.itemType == "SportResource") Enter("SportResource", -cost.amount);
    }
    void Enter(const std::string& source, int coins) {
        for (auto* const sums : {&income, &incomeOfLevel}) (*sums)[source] += coins;
    }
    // Becomes empty when that gym is unloaded, by which PlayFor notices that the books must be
    // opened for another.
    Handle<const Context> gym; /* whose money they count */
    int lastPay = 0;
    std::map<std::string, int> income, incomeOfLevel, spentInVisit;
    std::vector<std::string> news; /* purchases, and goals that he has reached, since he last looked */
    int goals = 0;
    bool isPaid = false;
};

Hands Visits::AskedHands() { return std::getenv("REGULAR_HANDS") ? Hands::OfNewcomer() : Hands(); }

Visits::Visits(Playthrough& play, const Hands& hands)
    : play_(play)
    , sitting_(hands.sitting)
    , regular_(play, hands)
    , books_(Make<Books>()) {
    play.isInHurry = play.hasOffers = true;
    if (const char* const file = std::getenv("REGULAR_FROM")) play.TakeSave(file);
}
Visits::~Visits() = default;

const std::map<std::string, int>& Visits::Income() const { return books_->income; }
// Gifts for idle time do not count in the whole. With 1000 coins, 200 of them such gifts, and 300
// from the sources asked for, the share is 300 / 800 = 0.375. Ask only after he has earned
// something.
double Visits::ShareOf(const std::vector<std::string>& sources) const {
    double sum = 0;
    for (const std::string& source : sources) sum += Income().contains(source) ? Income().at(source) : 0;
    return sum / EarnedByPlaying(Income());
}

void Visits::PlayToLevel(int level, int mostDays) {
    // The goal is set before the first visit, because PlayFor compares against it to end a visit
    // as soon as the level is reached.
    for (goal_ = level; level_ < level; PlayOneVisit())
        if (Day() > mostDays)
            throw std::runtime_error(Format("he is only at level {0} after {1} days", level_, mostDays));
}

void Visits::PlayOneVisit() {
    // Nobody stays away before the first visit. Before the second it is 4.5 hours, and before the
    // sixth 4.5 again.
    if (visits_ > 0) play_.StayAway(TimeSpan::FromHours(hoursAway[(visits_ - 1) % 4]));
    ++visits_;
    play_.Enter();
    play_.Wait(3); // he reads what has happened meanwhile, before a race or the bar takes him away from it
    // Read from the game only once. From then on the level here stays behind the game's until
    // OnNewLevel has closed the account of the old one.
    if (level_ == 0) level_ = play_.Level();
    play_.log.clear(); // of hours of play
    OpenBooks();

    try {
        PlayFor(sitting_);
    } catch (const std::runtime_error& error) {
        play_.Picture("stuck");
        if (std::getenv("REGULAR_TELLS")) TellOfVisit();
        std::string told = Format("{0}, on day {1} at level {2}, {3:F0} s into his visit, after", error.what(), Day(),
                                  level_, (play_.Now() - visitBegin_).Seconds());
        for (const std::string& move : regular_.lastMoves) told += " " + move;
        throw std::runtime_error(told);
    }
    if (std::getenv("REGULAR_TELLS")) TellOfVisit();
    play_.Quit();
    // Each visit overwrites the save of the same level, so what remains is how he left the game at
    // the end of his last visit on that level.
    if (const char* const folder = std::getenv("REGULAR_KEEP"))
        std::filesystem::copy_file(LocalSaveWorker::SaveFullPath(), FilePath(folder) / Format("level-{0}.save", level_),
                                   std::filesystem::copy_options::overwrite_existing);
}

void Visits::PlayFor(double seconds) {
    visitBegin_ = play_.Now();
    const double playedBefore = playedSeconds_;
    // Called again and again while he plays, and it does the bookkeeping besides answering. The
    // played time has to be brought up to date first, since pay, news and levels are all stamped
    // with it.
    const auto isOver = [&] {
        if (!books_->gym) OpenBooks(); // he has been at a friend's, and his own gym was loaded anew
        if (std::getenv("REGULAR_TELLS")) NoteIdleSeconds();
        // Worked out afresh from the start of the visit and not added up, so it does not matter
        // how often the check is called.
        playedSeconds_ = playedBefore + (play_.Now() - visitBegin_).Seconds();
        if (std::exchange(books_->isPaid, false)) lastPay_ = playedSeconds_;
        if (playedSeconds_ - lastPay_ > longestWithoutPay) throw std::runtime_error("he earns nothing");
        for (const std::string& each : std::exchange(books_->news, {})) NoteNews(each);
        // Only the part before the slash counts, so several steps of one lesson are a single piece
        // of news; a step without a slash is taken whole.
        if (const std::string step = Pupil::Step(); !step.empty()) NoteNews(step.substr(0, step.find('/')));
        if (play_.Level() > level_) OnNewLevel();
        if (std::getenv("REGULAR_STEPS") && !regular_.lastMoves.empty()) play_.Picture(regular_.lastMoves.back());
        return play_.Now() - visitBegin_ > TimeSpan::FromSeconds(seconds) || level_ == goal_;
    };
    // Five minutes more than the visit should last, so that normally the check above ends it and
    // this limit is only for a player who hangs.
    regular_.PlayUntil(isOver, TimeSpan::FromSeconds(seconds + 300));
}

void Visits::TellOfVisit() {
    std::map<std::string, int> guests;
    for (const Handle<PersonVisitor>& guest : GuestsOf(play_)) ++guests[std::string(NameOf(guest->State()))];
    std::printf("Visit %d at level %d, %d experience: %d coins, %d gems, %d guests at once, idle for %.0f s; guests: "
                "%s; moves: %s\n",
                visits_, level_, play_.Gym().Get<ILogicPlayerProfile>().Experience(), CoinsOf(play_), GemsOf(play_),
                play_.Gym().Get<RoomCapacity>().GetStyleCapacity(RoomType::Club), regular_.idleSeconds,
                Listed(guests).c_str(), Listed(regular_.movesMade).c_str());
    // Printing also empties the sums, so that the next visit tells only of its own purchases.
    std::printf("    coins spent: %s\n", Listed(std::exchange(books_->spentInVisit, {})).c_str());
    std::map<std::string, int> missed; /* what nobody can use now although a guest stands waiting for it */
    for (const Handle<PersonVisitor>& guest : GuestsOf(play_, PersonState::Idle)) {
        // Those who have a piece to go to are left out. Any other counts once for each of his open
        // wishes, so the numbers can exceed the number of guests.
        if (PieceFor(play_, *guest)) continue;
        for (const VisitorQuestObjectiveData& wish : guest->OpenObjectives())
            ++missed[wish.exercise ? wish.exercise->equipment->locNameId : "points"];
    }
    std::map<std::string, int> broken;
    for (const auto& [id, piece] : PiecesOf(play_).Equipments())
        if (piece->State() == EquipmentState::Broken) ++broken[piece->GetEstateType().locNameId];
    const IStorage& storage = play_.Gym().Get<IStorage>();
    std::map<std::string, int> stored;
    for (const auto& [kind, amount] : storage.Storables())
        if (amount > 0) stored[kind.Name(/*translationRequired=*/false)] = amount;
    std::printf("    guests miss: %s; broken: %s\n    %d of %d stored: %s\n    seconds:", Listed(missed).c_str(),
                Listed(broken).c_str(), storage.CountTotal(), storage.Capacity(), Listed(stored).c_str());
    for (const auto& [move, seconds] : regular_.secondsOf)
        if (seconds > 1) std::printf(" %s %.0f", move.c_str(), seconds);
    std::printf("\n");
    std::fflush(stdout);
}

/*  What his guests are doing meanwhile.  */
void Visits::NoteIdleSeconds() {
    // Only the idle time since the last call is shared out, and each guest gets all of it: with 3
    // guests, 2 idle seconds add 6 in all. OnNewLevel divides by the idle seconds again.
    const double seconds = regular_.idleSeconds - std::exchange(idleNoted_, regular_.idleSeconds);
    if (seconds <= 0) return;
    for (const Handle<PersonVisitor>& guest : GuestsOf(play_)) {
        std::string name(NameOf(guest->State()));
        if (guest->State() == PersonState::Idle && !PieceFor(play_, *guest))
            name = obstacleNames[int(ObstacleOf(play_, *guest))];
        else if (guest->WorkoutExercise())
            name += Format(" {0}", guest->WorkoutExercise()->tier);
        whileIdle_[name] += seconds;
    }
}

void Visits::OpenBooks() {
    // The signals come from the gym that is loaded now, so this has to be done again for each new
    // one; otherwise its coins would go unseen.
    books_->gym = &play_.Gym();
    play_.Gym().Get<Signals::UserGainedSomething>().AddListener(books_.get(), &Books::OnGained);
    play_.Gym().Get<Signals::UserSpentSomething>().AddListener(books_.get(), &Books::OnSpent);
}

void Visits::NoteNews(const std::string& name) {
    // Only the first time counts. A thing bought again is no news and leaves both its time and the
    // gap since the last news as they are.
    if (!news_.emplace(name, playedSeconds_).second) return;
    longestWithoutNews_ = std::max(longestWithoutNews_, playedSeconds_ - std::exchange(lastNews_, playedSeconds_));
    newsOfLevel_ += Format("{0}{1} {2:F1}", newsOfLevel_.empty() ? "" : ", ", name, playedSeconds_ / 60);
}

// Takes every name that begins with the given text and returns the earliest, in minutes of play.
// If nothing matches, it is infinity, which is greater than any limit a caller compares it with.
double Visits::MinutesUntil(std::string_view purchase) const {
    double first = std::numeric_limits<double>::infinity();
    for (const auto& [name, seconds] : news_)
        if (name.starts_with(purchase)) first = std::min(first, seconds / 60);
    return first;
}

void Visits::OnNewLevel() {
    const double minutes = (playedSeconds_ - secondsAtLevel_) / 60;
    const int taps = play_.taps - std::exchange(tapsBefore_, play_.taps);
    // Reaching a level is news too, so the gap that is still open ends here and counts for the
    // level just finished.
    longestWithoutNews_ = std::max(longestWithoutNews_, playedSeconds_ - std::exchange(lastNews_, playedSeconds_));
    stages_.push_back({level_, minutes, taps, std::exchange(longestWithoutNews_, 0) / 60});
    std::printf("Level %d took %.1f minutes and %d taps, %.1f minutes without anything new; new, and when: %s\n",
                level_, minutes, taps, stages_.back().longestMinutesWithoutNews,
                std::exchange(newsOfLevel_, {}).c_str());
    // Until here level_ was the level just finished, as the lines above need it; from here on it
    // is the new one.
    level_ = play_.Level();
    const Room& club = RoomOf(play_, RoomType::Club);
    // Idle seconds over minutes, divided by 0.6, make a percentage: 90 seconds in 10 minutes give
    // 90 / 10 / 0.6 = 15.
    std::printf("Level %d: day %d, %d:%02d played, %.0f coins a minute, %d guests, %d blocks, idle %.0f %%\n"
                "    coins from: %s\n    moves: %s\n",
                level_, Day(), int(playedSeconds_ / 3600), int(playedSeconds_ / 60) % 60,
                EarnedByPlaying(books_->incomeOfLevel) / minutes,
                play_.Gym().Get<RoomCapacity>().GetStyleCapacity(RoomType::Club), club.ExpandLevel(),
                regular_.idleSeconds / minutes / 0.6, Listed(books_->incomeOfLevel).c_str(),
                Listed(regular_.movesMade).c_str());
    if (!whileIdle_.empty()) {
        std::printf("    guests while he is idle:");
        // The average number of guests in that state while he was idle: 180 seconds summed over
        // guests in 90 idle seconds are 2.0. It has to be printed before the idle seconds are
        // reset below.
        for (const auto& [name, seconds] : whileIdle_)
            std::printf(" %s %.1f,", name.c_str(), seconds / regular_.idleSeconds);
        std::printf("\n");
    }
    std::fflush(stdout);
    whileIdle_.clear();
    // Goes back to zero together with the idle seconds. If it kept its old value, the next
    // differences would be negative and NoteIdleSeconds would skip them.
    idleNoted_ = 0;
    books_->incomeOfLevel.clear();
    regular_.movesMade.clear();
    regular_.idleSeconds = 0;
    secondsAtLevel_ = playedSeconds_;
    play_.Picture(Format("level-{0}", level_));
}

}
