/*
 * Turns a request held as data into a path and an HTTP message, and an HTTP answer into an
 * outcome. Uri fills in the ids and then the client id, or gives nothing if one of them cannot be
 * used; ToHttp takes the finished address from its caller. ProcessResponse sorts the answer by
 * state, then by code, and then lets the reader try the body. Its log lines name the request
 * through MaskedUri, so that the client id stays out of them.
 */
#include "game/services/network/ApiRequest.h"

#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

namespace {
/*  What is put in is percent-encoded, so it cannot hold a mark itself.  */
std::string WithMarkReplaced(std::string path, std::string_view mark, std::string_view segment) {
    // Replaces the first mark only, which is why the ids are used up from left to right:
    // "a/<id>/<id>" with x and y becomes "a/x/<id>", then "a/x/y". A path without the mark comes
    // back unchanged.
    const size_t at = path.find(mark);
    return at == std::string::npos ? path : path.replace(at, mark.size(), segment);
}
}

std::optional<std::string> PathSegment(std::string_view id) {
    // Encoding is no help here: a dot is an ordinary character in a URI, and an empty id would
    // leave two slashes side by side.
    if (id.empty() || id == "." || id == "..") return std::nullopt;
    return ToPercent(id);
}

std::optional<std::string> ApiRequest::Uri(std::string_view clientId) const {
    std::string uri = path;
    for (const std::string& id : ids) {
        const std::optional<std::string> segment = PathSegment(id);
        if (!segment) return std::nullopt;
        uri = WithMarkReplaced(uri, "<id>", *segment);
    }
    // A path without this mark needs no client id, so an empty clientId does not stop such a
    // request.
    if (uri.find("<client>") == std::string::npos) return uri;
    const std::optional<std::string> client = PathSegment(clientId);
    return client ? std::optional(WithMarkReplaced(uri, "<client>", *client)) : std::nullopt;
}

std::string ApiRequest::MaskedUri() const {
    std::string uri = WithMarkReplaced(path, "<client>", "***");
    // Unlike Uri, this does not refuse an id, so a request whose path cannot be built still has a
    // text for the log.
    for (const std::string& id : ids) uri = WithMarkReplaced(uri, "<id>", ToPercent(id));
    return uri;
}

HttpRequest ApiRequest::ToHttp(std::string fullUri, float usualTimeout) const {
    // `data` goes before `parameters`: if both are set, the form fields are not sent. Body and
    // content type ask the same question and must go on doing so, or the type would belie the
    // body.
    return {.method = method,
            .address = std::move(fullUri),
            .body = data.IsNull() ? parameters : data.Write(),
            .contentType = data.IsNull() ? ContentType::Form : ContentType::ApplicationJson,
            .connectTimeout = connectionTimeout.value_or(usualTimeout),
            .timeout = timeout.value_or(usualTimeout)};
}

ApiRequest::Outcome ApiRequest::ProcessResponse(const HttpAnswer& answer, const Reader& read) const {
    using enum GenericNetworkStatus;
    if (answer.state != HttpState::Finished) {
        Debug::LogWarning("Failed to perform REST request {0}. State: '{1}', Response code: {2}, Error message: '{3}'.",
                          MaskedUri(), NameOf(answer.state), answer.code, answer.reason);
        return {ConnectionFailed};
    }
    // Comes before the search in statusHandling, so an entry for 400 there has no effect.
    if (answer.code == 400) {
        Debug::LogError("REST request {0}. Server refused our request. Response code: {1}.", MaskedUri(), answer.code);
        return {InvalidRequest};
    }
    const auto handling = std::ranges::find(statusHandling, answer.code, &ResponseHandling::responseCode);
    if (answer.code != 200 && handling == statusHandling.end()) {
        Debug::LogError("REST request {0}. Unexpected response from server. Response code: {1}.", MaskedUri(),
                        answer.code);
        return {InvalidResponse};
    }
    // `handling` may be the end of the list only if the code is 200, and then it is not
    // dereferenced. With an entry {404, 3}, a 404 gives {OK, 3}: the exchange has worked, and the
    // request's own status tells the rest.
    const Outcome handled{OK, answer.code == 200 ? 1 : handling->statusCode};
    if (!read || std::ranges::count(acceptableCodes, answer.code) == 0) return handled;
    if (answer.body.empty()) {
        Debug::LogError("REST request {0}. Invalid response from server: empty content when it expected.", MaskedUri());
        return {InvalidResponse};
    }
    try {
        read(answer.body);
        return handled;
    } catch (const std::exception&) { // its text may quote the body
        Debug::LogError("REST request {0}. Failed to parse response data of {1} bytes. Response code: {2}.",
                        MaskedUri(), answer.body.size(), answer.code);
        return {InvalidResponse};
    }
}

}
