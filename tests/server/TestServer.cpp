/*
 * Runs an HTTPS server inside the test process, on a free local port, and plays the game's
 * account, social, mailbox and small helper services from memory. A request is written down first,
 * then compared with the replies a test has spoilt, and only then matched against the route table,
 * whose handler works on the profiles and returns a Reply; the manner of that reply decides how it
 * is sent. The server's threads and the test share the backend, the spoilt replies and the
 * recorded requests under one lock. A client finds the server through the settings that
 * WriteSettings puts into a folder, together with the certificate.
 */
#include "server/TestServer.h"

#include "engine/drawing/Image.h"
#include "engine/records/Cipher.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"
#include "game/core/saves/format/SavePacker.h"

#include <fstream>
#include <set>

// These are set as they were when the library itself was built.
#define CPPHTTPLIB_OPENSSL_SUPPORT
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <httplib.h>

namespace Quillfen::Liftora {

namespace {

using Reply = TestServer::Reply;

Reply Ok(const Json& body) { return {200, body.Write()}; }

/*  It is signed by itself, for this machine's own address.  */
struct Certificate {
    // The validity begins an hour ago, which allows for clocks that differ a little, and ends in
    // 30 days. Subject and issuer are the same name, and the key that goes in also signs.
    Certificate() {
        X509_set_version(x509.get(), X509_VERSION_3);
        X509_gmtime_adj(X509_getm_notBefore(x509.get()), -3600);
        X509_gmtime_adj(X509_getm_notAfter(x509.get()), 30 * 86400);
        X509_set_pubkey(x509.get(), key.get());
        X509_NAME* const name = X509_get_subject_name(x509.get());
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, BytesOf("Test server").data(), -1, -1, 0);
        X509_set_issuer_name(x509.get(), name);
        // Clients reach the server by its address and not by a host name, so the address has to
        // stand in the alternative names; the common name would not do for it.
        X509_EXTENSION* const address = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "IP:127.0.0.1");
        X509_add_ext(x509.get(), address, -1);
        // X509_add_ext stores a copy, so this one still has to be freed.
        X509_EXTENSION_free(address);
        // Signing comes last, because the signature covers everything that was set above.
        X509_sign(x509.get(), key.get(), EVP_sha256());
    }

    // Writes the certificate without its key. WriteSettings names this file as the CaFile.
    void Write(const FilePath& path) const {
        const std::unique_ptr<BIO, decltype(&BIO_free)> file(BIO_new_file(path.c_str(), "w"), BIO_free);
        if (!file || !PEM_write_bio_X509(file.get(), x509.get())) throw FileError("the certificate is not written");
    }

    // The key is made anew for each certificate, so a file written by an earlier server does not
    // fit a later one. Both members are ready before the constructor's body uses them.
    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key{EVP_EC_gen("P-256"), EVP_PKEY_free};
    std::unique_ptr<X509, decltype(&X509_free)> x509{X509_new(), X509_free};
};

struct Call {
    std::vector<std::string> ids; /* what stands for the stars of its route */
    std::string body, user;

    Json Document() const { return Json::Parse(body); }
};

// The save is kept as Base64 text, and level and fitPoints are read out of it by Store. The sets
// hold different kinds of id: followees and likedBy hold profile ids, networkFriends holds ids of
// the social network.
struct Profile {
    std::string id, activeClient = {}, save = {}, name = {}, network = {}, networkId = {};
    int level = 0, fitPoints = 0;
    std::set<std::string> followees = {}, likedBy = {}, networkFriends = {};
    std::vector<Json> mailbox = {};
};

// The friends are ids of other users, who need not have an entry themselves.
struct SocialUser {
    std::string name;
    std::vector<std::string> friends = {};
};

/*  What the services know, and their answers. An id that nobody has throws std::out_of_range, which is a 404.  */
class Backend {
public:
    explicit Backend(Bytes saveKey)
        : packer(std::move(saveKey)) {}

    // A time that was set stands still until it is set again; without one the device's clock runs.
    DateTime Now() const { return time.value_or(DeviceTime().Utc()); }

    // Pads the counter to 24 digits, so the order of the map is also the order of creation.
    // Messages draw on the same counter, so profile ids may have gaps. The reference stays good
    // when more profiles are added, until this one is erased.
    Profile& NewProfile() {
        const std::string id = Format("{0:D24}", ++lastId_);
        return profiles[id] = {id};
    }

    // The text is stored before it is read, so a save that cannot be unpacked is still handed out
    // again. In that case the level becomes 1 and fitPoints keep their earlier value, unless they
    // were already read.
    void Store(Profile& profile, std::string save) {
        profile.save = std::move(save);
        try {
            const Json player = packer.Unpack(FromBase64(profile.save).value())["PlayerProfile"]["data"];
            profile.level = static_cast<int>(player["level"].Whole());
            profile.fitPoints = static_cast<int>(player["fitPoints"].Whole());
        } catch (const std::exception&) { profile.level = 1; } // it is kept all the same
    }

    // An id given by the test is kept; otherwise the counter makes one, such as "m3" after 2. The
    // date is overwritten in either case.
    void Post(Profile& to, Json message) {
        if (!message.Has("id")) message.Set("id", Format("m{0}", ++lastId_));
        message.Set("date", Now().Text());
        to.mailbox.push_back(std::move(message));
    }

    // The account.

    Reply Boot(const Call&) {
        // The default server is this one, so a client that follows the answer comes back to the
        // same port.
        return Ok(Json::Map(
            {{"force_update_to", "0.0"}, {"servers", Json::Map({{"default", address}})}, {"maintenance", false}}));
    }

    Reply Login(const Call& call) {
        // A client that is not known yet gets a new profile, becomes its active client and is
        // answered with 201.
        const bool isNew = !clients_.contains(call.ids[0]);
        if (isNew) clients_[call.ids[0]] = NewProfile().id;
        Profile& me = Caller(call);
        // Taken before the change, so that the answer can tell who was active until now. If A is
        // active and B logs in to the same profile with "switch", active_cid is B and last_cid is
        // A; without "switch" both are A.
        const std::string last = me.activeClient;
        if (isNew || call.Document()["switch"].Flag()) me.activeClient = call.ids[0];
        const Json data = Json::Map(
            {{"profile_id", me.id}, {"level", me.level}, {"active_cid", me.activeClient}, {"last_cid", last}});
        return {isNew ? 201 : 200, data.Write()};
    }

    Reply Download(const Call& call) {
        // A profile without a save gives 404, so a client can tell a new player from one with
        // progress.
        return Caller(call).save.empty() ? Reply{404} : Ok(Json::Map({{"save", Caller(call).save}}));
    }

    Reply Upload(const Call& call) {
        // Only the active client may write. Another device of the same player gets 409, and the
        // stored save stays as it is.
        if (Caller(call).activeClient != call.ids[0]) return {409};
        Store(Caller(call), call.Document()["save"].Text());
        return Ok(Json::Map({{"profile_saved", Now().Text()}}));
    }

    Reply Delete(const Call& call) {
        // A copy, because the profile that holds the id is erased next and the id is still needed
        // to find its clients. All of them are forgotten, so their next login creates a new
        // profile.
        const std::string id = Caller(call).id;
        profiles.erase(id);
        std::erase_if(clients_, [&id](const auto& client) { return client.second == id; });
        return {};
    }

    // Takes away only the name and the link to the network. The save and the client stay.
    Reply Revoke(const Call& call) { return Unlink(Caller(call)), Reply(); }

    // Other players.

    Reply FriendsSave(const Call& call) { return {200, profiles.at(call.ids[0]).save}; }
    Reply Friends(const Call& call) { return Ok(Json::Map({{"friends", Others(Caller(call), /*known=*/true)}})); }

    // The complement of Friends: both use Others, so another player with a save appears in exactly
    // one of the two lists.
    Reply Strangers(const Call& call) {
        return Ok(Json::Map({{"suggestions", Others(Caller(call), /*known=*/false)}, {"seconds_till_expire", 120}}));
    }

    // The lookup with at() refuses to follow a profile that does not exist. Unfollow only erases,
    // so there an unknown id changes nothing and is no error.
    Reply Follow(const Call& call) { return Caller(call).followees.insert(profiles.at(call.ids[1]).id), Reply(); }
    Reply Unfollow(const Call& call) { return Caller(call).followees.erase(call.ids[1]), Reply(); }

    Reply Likes(const Call& call) {
        const std::set<std::string>& likes = profiles.at(call.ids[1]).likedBy;
        return Ok(Json::Map({{"likes", likes.size()}, {"liked", likes.contains(Caller(call).id)}}));
    }

    Reply ToggleLike(const Call& call) {
        std::set<std::string>& likes = profiles.at(call.ids[1]).likedBy;
        // erase returns 0 if there was no like, and only then is one added. The answer comes from
        // Likes and so already counts the change.
        if (!likes.erase(Caller(call).id)) likes.insert(Caller(call).id);
        return Likes(call);
    }

    Reply Leaderboard(const Call& call) {
        constexpr int64_t pageSize = 20;
        const Profile& me = Caller(call);
        const bool friendsOnly = call.Document()["friendsOnly"].Flag();
        // Without a linked account there is no board of friends, which the client learns from the
        // 416.
        if (friendsOnly && me.networkId.empty()) return {416};
        std::vector<const Profile*> ranked;
        // The caller is ranked even without a save, so that myRecord can be filled. Others need a
        // save, and on the board of friends the caller must also know them.
        for (const auto& [id, each] : profiles)
            if (id == me.id || (!each.save.empty() && (!friendsOnly || Knows(me, each)))) ranked.push_back(&each);
        // Highest points first. The sort is stable, so players with equal points stay in the order
        // in which their profiles were made.
        std::ranges::stable_sort(ranked, std::greater(), &Profile::fitPoints);

        // Places count from 1, and a smaller start index is raised to 1. More records exist if the
        // list reaches the place after the page: from 1, that is 21 players or more, while 20 fill
        // the page exactly.
        const int64_t first = std::clamp<int64_t>(call.Document()["startIndex"].Whole(), 1, INT_MAX);
        Json page = Json::Map({{"records", Json::List()}, {"hasMoreRecords", std::ssize(ranked) >= first + pageSize}});
        int64_t place = 0;
        for (const Profile* const each : ranked) {
            // A row is built for every player and not just for the page, because the caller's own
            // row is sent even if it lies elsewhere. A page that starts at 21 holds the places 21
            // to 40.
            const Json row = Json::Map({{"index", ++place},
                                        {"profileId", each->id},
                                        {"name", each->name},
                                        {"level", each->level},
                                        {"score", each->fitPoints},
                                        {"networkId", each->networkId},
                                        {"SocialNetwork", NetworkOf(*each)},
                                        {"isFriend", me.networkFriends.contains(each->networkId)},
                                        {"isFollowee", me.followees.contains(each->id)}});
            if (place >= first && place < first + pageSize) page.Find("records")->Add(row);
            if (each == &me) page.Set("myRecord", row);
        }
        return Ok(page);
    }

    // The mailbox.

    Reply Mailbox(const Call& call) { return Ok(Json::Map({{"messages", Json::List(Caller(call).mailbox)}})); }

    // Here the id is that of a profile and not of a client. Visitors see only the messages about
    // equipment, both the calls for help and the thanks.
    Reply PublicMailbox(const Call& call) {
        Json::Items messages = profiles.at(call.ids[0]).mailbox;
        std::erase_if(messages, [](const Json& each) { return !each["type"].Text().starts_with("Equipment"); });
        return Ok(Json::Map({{"messages", Json::List(messages)}}));
    }

    // An id that is not in the mailbox is no error, so a removal can be sent twice.
    Reply RemoveMessage(const Call& call) {
        std::erase_if(Caller(call).mailbox, [&call](const Json& each) { return each["id"].Text() == call.ids[1]; });
        return {};
    }

    Reply AskForHelp(const Call& call) {
        // A piece that is not a number makes stoi throw, which ReplyTo turns into 400.
        Post(Caller(call), Json::Map({{"type", "EquipmentBroken"}, {"equipment_id", std::stoi(call.ids[1])}}));
        return {};
    }

    /*  The first helper answers the call; later ones change nothing.  */
    Reply ProvideHelp(const Call& call) {
        const Profile& me = Caller(call);
        Profile& owner = profiles.at(call.ids[1]);
        const int piece = std::stoi(call.ids[2]);
        const auto isItsCall = [piece](const Json& each) {
            return IsCallForHelp(each) && each["equipment_id"].Whole() == piece;
        };
        // The count of removed calls decides whether thanks are posted. Two calls for the same
        // piece disappear together and bring a single message.
        if (std::erase_if(owner.mailbox, isItsCall) > 0)
            Post(owner, Json::Map({{"type", "EquipmentFixed"},
                                   {"equipment_id", piece},
                                   {"profile_id", me.id},
                                   {"helper_name", me.name},
                                   {"helper_social_id", me.networkId},
                                   {"helper_network", NetworkOf(me)}}));
        return {};
    }

    // Accounts of social networks.

    Reply SocialStatus(const Call& call) {
        // An account that nobody has linked is a normal answer here, with IsLinked false and an
        // empty Id, and not a 404.
        const Profile* const owner = OwnerOfAccount(call);
        Json status = Json::Map({{"IsLinked", owner != nullptr}, {"Id", owner ? owner->id : ""}});
        // The save is added only if the body has exactly this text. It is the body of a GET, which
        // reaches this place through the detour in Service.
        if (owner && call.body == "detailed=True") status.Set("RawSave", owner->save);
        return Ok(status);
    }

    Reply Link(const Call& call) {
        // Refused even if the account is already the caller's own.
        if (OwnerOfAccount(call)) return {409};
        return LinkCaller(call, call.Document()["Name"].Text());
    }

    Reply Relink(const Call& call) {
        Profile* const owner = OwnerOfAccount(call);
        if (!owner) return {404};
        // The name is copied first, because Unlink clears it and the caller is to inherit it.
        // Unlinking comes before linking, so the account never has two owners.
        const std::string name = owner->name;
        Unlink(*owner);
        return LinkCaller(call, name);
    }

    Reply Restore(const Call& call) {
        const Profile* const owner = OwnerOfAccount(call);
        // Moves the client over to the owner's profile. The active client of that profile does not
        // change, so uploads get 409 until the client logs in with "switch".
        if (owner) clients_.at(call.ids[0]) = owner->id;
        return {owner ? 200 : 404};
    }

    Reply TakeFriends(const Call& call) {
        // The new list replaces the old one, so friends who are missing from it are forgotten.
        Caller(call).networkFriends.clear();
        for (const Json& id : call.Document()["FriendIds"].Elements()) Caller(call).networkFriends.insert(id.Text());
        return {};
    }

    // The social network, and the small services.

    Reply Me(const Call& call) { return Ok(User(call.user)); }
    Reply Permissions(const Call&) {
        return {200, R"({"data": [{"permission": "public_profile", "status": "granted"}]})"};
    }

    Reply MyFriends(const Call& call) {
        Json friends = Json::List();
        // A user without an entry has no friends, which gives an empty list and no error.
        if (users.contains(call.user))
            for (const std::string& id : users.at(call.user).friends) friends.Add(User(id));
        return Ok(Json::Map({{"data", friends}}));
    }

    /*  Draws head and shoulders, on a colour of the user's own.  */
    Reply Picture(const Call& call) {
        // The hash of the id gives each user the same colour at every request.
        const Bytes hash = Cipher::Md5(BytesOf(call.ids[0]));
        // Half a byte's value is at most 127, and 0x30 is 48, so each channel lies between 48 and
        // 175 and never carries over into the next one.
        const uint32_t ground = 0xFF303030 + (hash[0] / 2 | hash[1] / 2 << 8 | hash[2] / 2 << 16);
        Image picture(300, 300);
        for (int y = 0; y < picture.height; ++y)
            for (int x = 0; x < picture.width; ++x)
                picture.At(x, y) =
                    std::hypot(x - 150, y - 120) < 60 || std::hypot(x - 150, y - 310) < 115 ? 0xFFD8ECFF : ground;
        return {200, std::string(TextOf(picture.Write()))};
    }

    Reply Time(const Call&) { return {200, std::to_string(static_cast<int64_t>(Now().UnixSeconds()))}; }
    Reply Configuration(const Call&) { return Ok(configuration); }
    Reply Accept(const Call&) { return {200, "ok"}; }

    const SavePacker packer;
    std::string address;
    std::optional<DateTime> time;
    Json configuration = Json::Map();
    std::map<std::string, Profile> profiles;
    std::map<std::string, SocialUser> users;

private:
    // For routes whose first star is a client id. Both lookups throw for an id that is not there,
    // so the handlers need no check of their own.
    Profile& Caller(const Call& call) { return profiles.at(clients_.at(call.ids[0])); }
    static std::string NetworkOf(const Profile& profile) { return profile.network.empty() ? "Error" : profile.network; }
    static bool IsCallForHelp(const Json& message) { return message["type"].Text() == "EquipmentBroken"; }
    static void Unlink(Profile& profile) { profile.name = profile.network = profile.networkId = ""; }

    static bool Knows(const Profile& me, const Profile& other) {
        return me.followees.contains(other.id) || me.networkFriends.contains(other.networkId);
    }

    // Lists the other players who have a save, either those the caller knows or those he does not.
    // A player needs help while a call is still in his mailbox, so ProvideHelp ends that.
    Json Others(const Profile& me, bool known) const {
        Json list = Json::List();
        for (const auto& [id, other] : profiles)
            if (id != me.id && !other.save.empty() && Knows(me, other) == known)
                list.Add(Json::Map({{"profile_id", id},
                                    {"name", other.name},
                                    {"level", other.level},
                                    {"id_network", other.networkId},
                                    {"title_network", NetworkOf(other)},
                                    {"is_friend", me.networkFriends.contains(other.networkId)},
                                    {"is_followee", me.followees.contains(id)},
                                    {"need_help", std::ranges::any_of(other.mailbox, IsCallForHelp)}}));
        return list;
    }

    // Goes through all profiles, since network and id must both fit. The route has to carry them
    // as its second and third star.
    Profile* OwnerOfAccount(const Call& call) {
        for (auto& [id, profile] : profiles)
            if (profile.network == call.ids[1] && profile.networkId == call.ids[2]) return &profile;
        return nullptr;
    }

    // Does not look whether the account is free; Link and Relink see to that first. An earlier
    // link of the caller is overwritten.
    Reply LinkCaller(const Call& call, std::string name) {
        Profile& me = Caller(call);
        me.network = call.ids[1];
        me.networkId = call.ids[2];
        me.name = std::move(name);
        return {};
    }

    // A user without an entry is shown with his id as the name, so a test can name friends without
    // setting them up.
    Json User(const std::string& id) const {
        return Json::Map({{"id", id}, {"name", users.contains(id) ? users.at(id).name : id}});
    }

    // Several clients can share a profile, as they do after Restore.
    std::map<std::string, std::string> clients_; /* and their profiles */
    int lastId_ = 0;
};

// The method stands in front of the path and is matched like any other part of it. The first route
// that fits wins, and a star fits any text, so a new route with stars must not come before a more
// exact one of the same length.
constexpr std::pair<std::string_view, Reply (Backend::*)(const Call&)> routes[] = {
    {"GET/data/*", &Backend::Boot},
    {"POST/api/login/*", &Backend::Login},
    {"GET/api/profile/*", &Backend::Download},
    {"POST/api/profile/*", &Backend::Upload},
    {"GET/api/profile/friend/*", &Backend::FriendsSave},
    {"POST/api/profile/delete/*", &Backend::Delete},
    {"POST/api/profile/revoke/*", &Backend::Revoke},
    {"GET/api/friends/*", &Backend::Friends},
    {"POST/api/friends/*", &Backend::TakeFriends},
    {"POST/api/friends/*/*", &Backend::Accept},
    {"GET/api/followers/find/*", &Backend::Strangers},
    {"POST/api/followers/follow/*/*", &Backend::Follow},
    {"POST/api/followers/unfollow/*/*", &Backend::Unfollow},
    {"GET/api/likes/*/*", &Backend::Likes},
    {"POST/api/like/*/*", &Backend::ToggleLike},
    {"GET/api/leaderboard/fitpoints/*", &Backend::Leaderboard},
    {"GET/api/mailbox/*", &Backend::Mailbox},
    {"GET/api/mailbox/public/*", &Backend::PublicMailbox},
    {"POST/api/mailbox/*/*/remove", &Backend::RemoveMessage},
    {"POST/api/help/*/request/equip/*", &Backend::AskForHelp},
    {"POST/api/help/*/*/provide/equip/*", &Backend::ProvideHelp},
    {"GET/api/social/*/*/*", &Backend::SocialStatus},
    {"POST/api/social/link/*/*/*", &Backend::Link},
    {"POST/api/social/relink/*/*/*", &Backend::Relink},
    {"POST/api/social/restore/*/*/*", &Backend::Restore},
    {"POST/api/link/*/*/*", &Backend::Accept},
    {"GET/people/me", &Backend::Me},
    {"GET/people/me/permissions", &Backend::Permissions},
    {"GET/people/me/friends", &Backend::MyFriends},
    {"GET/people/*/picture", &Backend::Picture},
    {"GET/time", &Backend::Time},
    {"GET/configuration", &Backend::Configuration},
    {"GET/reachable", &Backend::Accept},
    {"POST/reports", &Backend::Accept},
};

// Splits first and decodes afterwards, so an id with an encoded slash stays in one piece. Empty
// parts are dropped, and a doubled or trailing slash makes no difference.
std::vector<std::string> Segments(std::string_view path) {
    std::vector<std::string> segments;
    std::istringstream stream{std::string(path)};
    for (std::string each; std::getline(stream, each, '/');)
        if (!each.empty()) segments.push_back(FromPercent(each));
    return segments;
}

/*  What stands for its stars; none if it does not fit.  */
std::optional<std::vector<std::string>> Match(std::string_view route, const std::vector<std::string>& asked) {
    const std::vector<std::string> wanted = Segments(route);
    if (wanted.size() != asked.size()) return std::nullopt;
    std::vector<std::string> ids;
    for (size_t at = 0; at < wanted.size(); ++at) {
        if (wanted[at] == "*")
            ids.push_back(asked[at]);
        else if (wanted[at] != asked[at])
            return std::nullopt;
    }
    // May be empty and still mean a fit, as for "GET/time"; only nullopt means that the route does
    // not fit.
    return ids;
}

}

// Owns the library's server and the thread it listens on. The handlers and the port are set before
// the thread starts, and the constructor returns only when the server runs, so a test can connect
// at once.
class TestServer::Service {
public:
    explicit Service(Bytes saveKey)
        : backend(std::move(saveKey)) {
        // The library does not read the body of a GET, so such a request passes through it as a PATCH.
        http_.set_pre_routing_handler([](const httplib::Request& request, httplib::Response&) {
            // Only a GET that announces a body is changed. ReplyTo counts whatever is not a POST
            // as a GET, so neither the routes nor the recorded requests show the detour.
            if (request.method == "GET" && request.has_header("Content-Length"))
                const_cast<httplib::Request&>(request).method = "PATCH";
            return httplib::Server::HandlerResponse::Unhandled;
        });
        const httplib::Server::Handler serve = [this](const httplib::Request& request, httplib::Response& response) {
            // ReplyTo gives up the lock when it returns, so a reply that stalls while being sent
            // does not hold up other requests or the test.
            const Reply reply = ReplyTo(request);
            if (reply.manner == Reply::Manner::HangsUp) HangUpOn(request.remote_port);
            Send(reply, response);
        };
        http_.Get(".*", serve).Post(".*", serve).Patch(".*", serve);
        http_.set_tcp_nodelay(true).set_keep_alive_max_count(1000);
        http_.new_task_queue = [] { return new httplib::ThreadPool(32); }; // each open connection holds a thread
        // The system picks a free port, so several servers can run side by side. The address is
        // complete before the thread starts and is not changed later, which is why Address() reads
        // it without the lock.
        backend.address = Format("https://127.0.0.1:{0}", http_.bind_to_any_port("127.0.0.1"));
        thread_ = std::thread([this] { http_.listen_after_bind(); });
        while (!http_.is_running()) std::this_thread::yield();
    }

    ~Service() {
        // Stalled replies wait for this flag and must be woken first. Otherwise their threads
        // would never finish, and the join below would not return.
        isClosing_ = true;
        isClosing_.notify_all();
        http_.stop();
        thread_.join();
    }

    const Certificate certificate;
    std::mutex lock; /* of the three below */
    Backend backend;
    std::vector<std::pair<std::string, Reply>> spoilt;
    std::vector<Request> requests;

private:
    Reply ReplyTo(const httplib::Request& request) {
        const std::lock_guard guard(lock);
        const std::string method = request.method == "POST" ? "POST" : "GET";
        // Written down before anything is decided, so spoilt requests and those without a route
        // are recorded too. The target includes the query.
        requests.push_back({method, request.target, request.get_header_value("Content-Type"), request.body});
        for (auto& [words, reply] : spoilt) {
            // The first entry whose words occur in the target is used. With times at 2 it answers
            // twice, drops to 0 and is then passed over, so the next entry or the real answer
            // follows; a negative count lasts until Mend().
            if (reply.times == 0 || request.target.find(words) == std::string::npos) continue;
            if (reply.times > 0) --reply.times;
            return reply;
        }
        // The query is cut off, and without one the whole target is kept. "/time?x=1" asked with
        // GET becomes the parts "GET" and "time".
        const std::vector<std::string> asked = Segments(method + request.target.substr(0, request.target.find('?')));
        // The lock is still held while the handler runs, so requests change the backend one at a
        // time. No standard exception gets through to the library: a failed lookup becomes 404 and
        // the others 400.
        try {
            for (const auto& [route, answer] : routes)
                if (auto ids = Match(route, asked))
                    return (backend.*answer)({std::move(*ids), request.body, request.get_param_value("user")});
        } catch (const std::out_of_range&) { return {404}; } catch (const std::exception&) {
            return {400};
        }
        return {404};
    }

    /*  The library has no way to end a connection without an answer.  */
    static void HangUpOn(int port) {
        // Looks through all open descriptors of this process, which needs Linux. The wanted socket
        // is the one whose other end has the client's port; if the client lives in this process
        // too, its own socket has the server's port at the other end and is left alone.
        for (const auto& each : std::filesystem::directory_iterator("/proc/self/fd")) {
            const int socket = std::stoi(each.path().filename());
            sockaddr_in peer{};
            socklen_t size = sizeof peer;
            // getpeername fails for files and for the listening socket, so those are passed over.
            const bool isTheirs = getpeername(socket, reinterpret_cast<sockaddr*>(&peer), &size) == 0 &&
                                  peer.sin_family == AF_INET && ntohs(peer.sin_port) == port;
            // Shut down but not closed, because the descriptor still belongs to the library, which
            // will close it itself.
            if (isTheirs) shutdown(socket, SHUT_RDWR);
        }
    }

    void Send(const Reply& reply, httplib::Response& response) const {
        response.status = reply.code;
        // Holds this thread until the server is destroyed, then goes on with the ordinary answer.
        if (reply.manner == Reply::Manner::Stalls) isClosing_.wait(false);
        if (reply.manner == Reply::Manner::Redirects) return response.set_redirect(backend.address + reply.body);
        if (reply.manner != Reply::Manner::IsCutOff)
            return response.set_content(reply.body, "application/octet-stream");
        // Announces twice the length and then sends the body once: 100 bytes of a promised 200.
        // Returning false ends the transfer there. The body is copied into the lambda, because it
        // is sent after the reply is gone.
        response.set_content_provider(2 * reply.body.size(), "application/octet-stream",
                                      [half = reply.body](size_t, size_t, httplib::DataSink& sink) {
                                          return sink.write(half.data(), half.size()) && false;
                                      });
    }

    // Uses the certificate and its key, so it has to stay below the certificate in the class to be
    // created after it.
    httplib::SSLServer http_{certificate.x509.get(), certificate.key.get()};
    std::atomic<bool> isClosing_ = false;
    std::thread thread_;
};

TestServer::TestServer(Bytes saveKey)
    : service_(std::make_unique<Service>(std::move(saveKey))) {}

// Defined here because the unique_ptr can delete the Service only where the class is complete.
TestServer::~TestServer() = default;

std::string TestServer::Address() const { return service_->backend.address; }

// Starts from the game's own settings and changes only the named values, so everything else is as
// in the real game. The path of those settings is relative, so this must run from the folder that
// holds "content".
void TestServer::WriteSettings(const FilePath& folder, const std::string& socialUser) const {
    const auto write = [&folder](const std::string& file, const Json::Pairs& changes) {
        Json settings = Json::ReadFile("content/Settings/" + file);
        for (const auto& [name, value] : changes) settings.Set(name, value);
        // The stream is a temporary and closes at the end of the statement, so the file is
        // complete when the next one is written.
        std::ofstream(folder / file) << settings.Write(2);
    };
    create_directories(folder);
    service_->certificate.Write(folder / "server.pem");
    write("NetworkCoreSettings.json", {{"hosts", Json::List({Json(Address())})}, {"saveGameUploadRate", 2}});
    write("AppSettingsData.json", {{"UseRemoteConfig", true}});
    // The path of the certificate is made absolute, so it holds whatever folder the reader runs
    // in.
    write("ServiceSettings.json", {{"TimeUrl", Address() + "/time"},
                                   {"ConfigurationUrl", Address() + "/configuration"},
                                   {"ReachabilityUrl", Address() + "/reachable"},
                                   {"ReportsUrl", Address() + "/reports"},
                                   {"SocialUrl", Address() + "/people"},
                                   {"SocialUser", socialUser},
                                   {"CaFile", absolute(folder / "server.pem").string()}});
}

void TestServer::Spoil(std::string words, Reply reply) {
    const std::lock_guard guard(service_->lock);
    service_->spoilt.emplace_back(std::move(words), std::move(reply));
}

void TestServer::Mend() {
    const std::lock_guard guard(service_->lock);
    service_->spoilt.clear();
}

void TestServer::SetTime(DateTime now) {
    const std::lock_guard guard(service_->lock);
    service_->backend.time = now;
}

void TestServer::SetConfiguration(Json texts) {
    const std::lock_guard guard(service_->lock);
    service_->backend.configuration = std::move(texts);
}

void TestServer::SetUser(const std::string& id, std::string name, std::vector<std::string> friends) {
    const std::lock_guard guard(service_->lock);
    // Replaces the whole entry, so earlier friends do not stay.
    service_->backend.users[id] = {std::move(name), std::move(friends)};
}

// No client belongs to the new profile, so it is there only for others to meet. Since it has a
// save, it shows up in their lists and on the leaderboard at once.
std::string TestServer::AddPlayer(std::string name, const Bytes& packedSave) {
    const std::lock_guard guard(service_->lock);
    Profile& profile = service_->backend.NewProfile();
    service_->backend.Store(profile, ToBase64(packedSave));
    profile.network = "Facebook";
    // The name is also the id of the account, so a test can make two players friends by name.
    profile.networkId = profile.name = std::move(name);
    return profile.id;
}

void TestServer::Post(const std::string& profileId, Json message) {
    // This runs on the test's side, so an unknown profile throws straight to the test instead of
    // becoming a 404.
    const std::lock_guard guard(service_->lock);
    service_->backend.Post(service_->backend.profiles.at(profileId), std::move(message));
}

// Returns copies in the order of arrival, so the list stays valid while the server goes on
// recording.
std::vector<TestServer::Request> TestServer::Requests(std::string_view words) const {
    const std::lock_guard guard(service_->lock);
    std::vector<Request> found;
    for (const Request& each : service_->requests)
        if (each.target.find(words) != std::string::npos) found.push_back(each);
    return found;
}

void TestServer::ForgetRequests() {
    const std::lock_guard guard(service_->lock);
    std::vector<Request>().swap(service_->requests); // with the memory, which the monkey counts
}

Json TestServer::SaveOf(const std::string& profileId) const {
    const std::lock_guard guard(service_->lock);
    const std::string& save = service_->backend.profiles.at(profileId).save;
    // A profile that has never been saved gives an empty document. A stored text that is not
    // Base64 throws.
    return save.empty() ? Json() : service_->backend.packer.Unpack(FromBase64(save).value());
}

size_t TestServer::CountMessages(const std::string& profileId) const {
    const std::lock_guard guard(service_->lock);
    return service_->backend.profiles.at(profileId).mailbox.size();
}

}
