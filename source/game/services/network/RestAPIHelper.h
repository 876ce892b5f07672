/*  For calls to a REST service that is not the game server, and so needs neither boot document nor login: a description
    of the call says how to make the request and how to read its answer.
        const HttpAnswer answer = co_await http->Send(RestAPIHelper::CreateRequest(server, info, body).value());
        const auto [status, data] = RestAPIHelper::ProcessRequestResponse<Prices>(answer, info);  */
#pragma once

#include "game/services/network/ApiRequest.h"

namespace Quillfen::Liftora {

struct RestRequestInfo {
    HttpMethod method = HttpMethod::Get;
    std::string apiURL;
    std::string requestContentType = {}; /* empty: no body is sent */
    std::vector<ApiRequest::ResponseHandling> responseHandling = {};
    std::string responseContentType = {}; /* of an answer with data; empty: any */
};

/*  Makes the request and reads its answer. Nothing shipped uses it yet.  */
class RestAPIHelper {
public:
    /*  None if a parameter cannot stand in a path.  */
    static std::optional<HttpRequest> CreateRequest(const std::string& server, const RestRequestInfo& info,
                                                    const Json& requestData = {},
                                                    const std::vector<std::string>& apiParameters = {}) {
        HttpRequest request{
            .method = info.method, .address = server + info.apiURL, .contentType = info.requestContentType};
        for (const std::string& parameter : apiParameters) {
            const std::optional<std::string> segment = PathSegment(parameter);
            if (!segment) return std::nullopt;
            request.address += "/" + *segment;
        }
        if (!info.requestContentType.empty() && !requestData.IsNull())
            request.body = requestData.IsText() ? requestData.Text() : requestData.Write();
        return request;
    }

    /*  The status is a GenericNetworkStatus, or what the description makes of the
        code. Data come with success only.  */
    template <class TData>
    static std::pair<int, std::optional<TData>> ProcessRequestResponse(const HttpAnswer& answer,
                                                                       const RestRequestInfo& info) {
        std::optional<TData> data;
        const ApiRequest described{.path = info.apiURL, .statusHandling = info.responseHandling};
        const int status =
            described
                .ProcessResponse(answer,
                                 [&](const std::string& body) {
                                     if (answer.contentType.find(info.responseContentType) == std::string::npos)
                                         throw std::runtime_error("Wrong response Content-Type header");
                                     data = ParseResponseData<TData>(body);
                                 })
                .ErrorCode();
        return {status, std::move(data)};
    }
};

}
