/*  One call to the game server, as data; the XNetworkCore sends it.
        {.name = "FollowRequest", .method = Post, .path = "api/followers/follow/<client>/<id>", .ids = {profileId}}
    The client id is the account's only password, so a request never holds it: it is put in at the last moment.  */
#pragma once

#include "engine/records/Convert.h"
#include "engine/values/Codings.h"
#include "game/services/network/ApiResponse.h"
#include "platform/network/HttpClient.h"

namespace Quillfen::Liftora {

/*  An id as one segment of a path. None for those that would lead to another path: "", "." and "..".  */
std::optional<std::string> PathSegment(std::string_view id);

struct CachingOptions {
    bool enabled = false;
    int expirationSeconds = 0;
};

struct ApiRequest {
    /*  The request's own status for an HTTP code.  */
    struct ResponseHandling {
        template <class TStatus>
        ResponseHandling(int code, TStatus status)
            : responseCode(code)
            , statusCode(static_cast<int>(status)) {}

        int responseCode, statusCode;
    };
    /*  Takes the body of an answer; throws if that cannot be read.  */
    using Reader = std::function<void(const std::string& body)>;
    using Outcome = ApiResponse<int>;

    std::string name;
    HttpMethod method = HttpMethod::Get;
    std::string path;                                  /* follows the server's address and a slash, as it is */
    std::vector<std::string> ids = {};                 /* for each "<id>" of the path */
    Json data = {};                                    /* the body; null for none */
    std::string parameters = {};                       /* form fields in place of `data`: "detailed=True" */
    std::vector<ResponseHandling> statusHandling = {}; /* for codes other than 200, which is success */
    std::vector<int> acceptableCodes = {200};          /* the body of these is read */
    bool needBootRequest = true, needLogin = true, isAllowedInReadOnly = false;
    std::optional<float> connectionTimeout = {}, timeout = {}; /* without one, that of the settings holds */
    CachingOptions caching = {};

    /*  None if an id cannot stand in a path.  */
    std::optional<std::string> Uri(std::string_view clientId) const;
    /*  What the log shows, with "***" in the place of the client id.  */
    std::string MaskedUri() const;
    HttpRequest ToHttp(std::string fullUri, float usualTimeout) const;
    /*  Logs what is wrong with an answer, but never its body, which may hold ids and whole saves.  */
    Outcome ProcessResponse(const HttpAnswer& answer, const Reader& read) const;
};

/*  Bytes travel as Base64 text, all else as JSON. Throws for a body that is not what is expected.  */
template <class TResult> TResult ParseResponseData(const std::string& body) {
    if constexpr (std::same_as<TResult, Bytes>) {
        return FromBase64(body).value();
    } else {
        TResult result{};
        Serializer(Rules::Server).Read(Json::Parse(body), result, "the server's answer");
        return result;
    }
}

}
