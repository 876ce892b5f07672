#include "play/Visits.h"

#include "game/core/saves/storage/LocalSaveWorker.h"
#include "game/features/juicebar/JuiceBarEvents.h"
#include "game/gym/rooms/RoomCapacity.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/ProfileSignals.h"
#include "play/Club.h"
#include "play/Guests.h"
#include "play/Riches.h"

#include <numeric>

namespace Quillfen::Liftora {

namespace {
constexpr double visitSeconds = 600, longestWithoutPay = 600;
constexpr double hoursAway[] = {4.5, 5.5, 4, 10}; /* less the visit itself */

std::string Listed(const std::map<std::string, int>& counts) {
    std::string listed;
    for (const auto& [name, count] : counts) listed += Format("{0}{1} {2}", listed.empty() ? "" : ", ", name, count);
    return listed;
}

int TotalOf(const std::map<std::string, int>& counts) {
    return std::accumulate(counts.begin(), counts.end(), 0,
                           [](int sum, const auto& each) { return sum + each.second; });
}
}

/*  What he earns, and what has paid it.  */
struct Visits::Books : Object {
    Books() { CompleteJuiceQuest::Event.Add(this, &Books::OnJuicePaid); }
    void OnGained(const SpendingParameters& gain) {
        if (gain.currencyName != "Coins") return;
        Enter(gain.info.itemType, gain.amount);
        if (gain.info.itemType == "ClientQuest") lastPay = gain.amount;
        isPaid = true;
    }
    /*  The guests of the bar pay as those of the gym do.  */
    void OnJuicePaid() {
        Enter("ClientQuest", -lastPay);
        Enter("Juice", lastPay);
    }
    void OnSpent(const SpendingParameters& cost) {
        if (cost.info.itemType == "SportResource" && cost.currencyName == "Coins") Enter("SportResource", -cost.amount);
    }
    void Enter(const std::string& source, int coins) {
        for (auto* const sums : {&income, &incomeOfLevel}) (*sums)[source] += coins;
    }
    int lastPay = 0;
    std::map<std::string, int> income, incomeOfLevel;
    bool isPaid = false;
};

Visits::Visits(Playthrough& play)
    : play_(play)
    , regular_(play)
    , books_(Make<Books>()) {
    play.isInHurry = play.hasOffers = true;
    if (const char* const file = std::getenv("REGULAR_FROM")) play.TakeSave(file);
}
Visits::~Visits() = default;

const std::map<std::string, int>& Visits::Income() const { return books_->income; }
double Visits::ShareOf(const std::vector<std::string>& sources) const {
    double sum = 0;
    for (const std::string& source : sources) sum += Income().contains(source) ? Income().at(source) : 0;
    return sum / TotalOf(Income());
}

void Visits::PlayToLevel(int level, int mostDays) {
    for (goal_ = level; level_ < level; PlayOneVisit())
        if (Day() > mostDays)
            throw std::runtime_error(Format("he is only at level {0} after {1} days", level_, mostDays));
}

void Visits::PlayOneVisit() {
    if (visits_ > 0) play_.StayAway(TimeSpan::FromHours(hoursAway[(visits_ - 1) % 4]));
    ++visits_;
    play_.Enter();
    play_.Wait(3); // he reads what has happened meanwhile, before a race or the bar takes him away from it
    if (level_ == 0) level_ = play_.Level();
    play_.log.clear(); // of hours of play
    OpenBooks();

    try {
        PlayFor(visitSeconds);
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
    if (const char* const folder = std::getenv("REGULAR_KEEP"))
        std::filesystem::copy_file(LocalSaveWorker::SaveFullPath(), FilePath(folder) / Format("level-{0}.save", level_),
                                   std::filesystem::copy_options::overwrite_existing);
}

void Visits::PlayFor(double seconds) {
    visitBegin_ = play_.Now();
    const double playedBefore = playedSeconds_;
    const auto isOver = [&] {
        playedSeconds_ = playedBefore + (play_.Now() - visitBegin_).Seconds();
        if (std::exchange(books_->isPaid, false)) lastPay_ = playedSeconds_;
        if (playedSeconds_ - lastPay_ > longestWithoutPay) throw std::runtime_error("he earns nothing");
        if (play_.Level() > level_) OnNewLevel();
        if (std::getenv("REGULAR_STEPS") && !regular_.lastMoves.empty()) play_.Picture(regular_.lastMoves.back());
        return play_.Now() - visitBegin_ > TimeSpan::FromSeconds(seconds) || level_ == goal_;
    };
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
    std::map<std::string, int> missed; /* what nobody can use now although a guest stands waiting for it */
    for (const Handle<PersonVisitor>& guest : GuestsOf(play_, PersonState::Idle)) {
        if (PieceFor(play_, *guest)) continue;
        for (const VisitorQuestObjectiveData& wish : guest->OpenObjectives())
            ++missed[wish.exercise ? wish.exercise->equipment->locNameId : "points"];
    }
    std::map<std::string, int> broken;
    for (const auto& [id, piece] : PiecesOf(play_).Equipments())
        if (piece->State() == EquipmentState::Broken) ++broken[piece->GetEstateType().locNameId];
    std::printf("    guests miss: %s; broken: %s; %d wrenches\n    seconds:", Listed(missed).c_str(),
                Listed(broken).c_str(), PiecesOf(play_).RepairResourcesAvailable());
    for (const auto& [move, seconds] : regular_.secondsOf)
        if (seconds > 1) std::printf(" %s %.0f", move.c_str(), seconds);
    std::printf("\n");
    std::fflush(stdout);
}

void Visits::OpenBooks() {
    play_.Gym().Get<Signals::UserGainedSomething>().AddListener(books_.get(), &Books::OnGained);
    play_.Gym().Get<Signals::UserSpentSomething>().AddListener(books_.get(), &Books::OnSpent);
}

void Visits::OnNewLevel() {
    level_ = play_.Level();
    const double minutes = (playedSeconds_ - secondsAtLevel_) / 60;
    const Room& club = RoomOf(play_, RoomType::Club);
    std::printf("Level %d: day %d, %d:%02d played, %.0f coins a minute, %d guests, %d blocks, idle %.0f %%\n"
                "    coins from: %s\n    moves: %s\n",
                level_, Day(), int(playedSeconds_ / 3600), int(playedSeconds_ / 60) % 60,
                TotalOf(books_->incomeOfLevel) / minutes,
                play_.Gym().Get<RoomCapacity>().GetStyleCapacity(RoomType::Club), club.ExpandLevel(),
                regular_.idleSeconds / minutes / 0.6, Listed(books_->incomeOfLevel).c_str(),
                Listed(regular_.movesMade).c_str());
    std::fflush(stdout);
    books_->incomeOfLevel.clear();
    regular_.movesMade.clear();
    regular_.idleSeconds = 0;
    secondsAtLevel_ = playedSeconds_;
    play_.Picture(Format("level-{0}", level_));
}

}
