/*  The other end of everything that the game asks of the internet: game server, boot document, time, configuration,
    reports and a social network. It listens on a free port of this machine only, with a certificate that it makes at
    its start, and keeps all in memory. docs/server.md has the protocol.
        TestServer server(saveKey);
        server.WriteSettings(folder, "ada");          // for "./play --settings FOLDER"
        server.Spoil("/api/profile", {.code = 500});
    It asks nobody for proof that a social account is his, so it must never be reachable from outside.  */
#pragma once

#include "engine/files/Files.h"
#include "engine/records/Json.h"
#include "game/Common.h"

#include <memory>

namespace Quillfen::Liftora {

class TestServer {
public:
    struct Reply {
        enum class Manner { Plain, Stalls, IsCutOff, Redirects, HangsUp };

        int code = 200;
        std::string body = {};
        Manner manner = Manner::Plain;
        int times = -1; /* of a spoilt path; below 0 for good */
    };
    struct Request {
        std::string method, target, contentType, body;
    };

    /*  Takes the key of saves, from which it reads level and fit points.  */
    explicit TestServer(Bytes saveKey);
    ~TestServer();

    std::string Address() const;
    /*  The settings of a player who is that user of the social network, and the certificate for him to trust.  */
    void WriteSettings(const FilePath& folder, const std::string& socialUser) const;

    /*  Requests whose target holds these words get that reply, until Mend.  */
    void Spoil(std::string words, Reply reply);
    void Mend();
    void SetTime(DateTime now);
    void SetConfiguration(Json texts);
    /*  Users of the social network are called like their ids, know nobody and have a
        plain picture, unless told here.  */
    void SetUser(const std::string& id, std::string name, std::vector<std::string> friends = {});
    /*  Adds a player who never comes online. Returns his profile id.  */
    std::string AddPlayer(std::string name, const Bytes& packedSave);
    void Post(const std::string& profileId, Json message);

    /*  Returns those whose target holds these words, in their order.  */
    std::vector<Request> Requests(std::string_view words = {}) const;
    void ForgetRequests();
    /*  Null if there is none.  */
    Json SaveOf(const std::string& profileId) const;
    size_t CountMessages(const std::string& profileId) const;

private:
    class Service;
    std::unique_ptr<Service> service_;
};

}
