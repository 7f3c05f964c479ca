#include "net/queue/VNetworkAnalytics.h"

#include "net/HandledFailure.h"

namespace quillora::net {

void VNetworkAnalytics::RequestError(const VNetworkRequest& request) {
    const engine::WebRequest& web = *request.GameboxWebRequest;
    const engine::DownloadHandler* handler = web.downloadHandler().get();
    platform::QuilloraAnalytics::SendEvent("vnetwork_request_error",
                                           {{"url", request.Model.Url},
                                            {"result", std::string(engine::enumName(web.result()))},
                                            {"message", web.error()},
                                            {"object", handler ? engine::typeOf(*handler).fullName() : "null"},
                                            {"reason", handler ? handler->error() : "null"},
                                            {"module_ver", std::string(ModuleVersion)}},
                                           "RequestError");
}

void VNetworkAnalytics::InvalidHeader(const engine::WebRequest& request, const std::string& key,
                                      const std::optional<std::string>& value, std::string_view message) {
    const std::string object = "'" + key + "':'" + value.value_or("") + "'";
    HandledFailure{"vnetwork", ModuleVersion, request.url(), "invalid_value", object, message}.Send();
}

}  // namespace quillora::net
