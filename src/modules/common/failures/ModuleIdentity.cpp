/*
 * Puts a module's name and version on the failures it reports, and the version on its events.
 */
#include "modules/common/failures/ModuleIdentity.h"

#include "net/HandledFailure.h"

namespace quillora::modules {

void ModuleIdentity::ReportFailure(std::string_view source, FailureReason reason, platform::OptionalText object,
                                   platform::OptionalText message) const {
    // The reason is sent as the name of its enumerator, such as "parse_error", so renaming one
    // changes what analytics receives.
    net::HandledFailure{Name, Version, source, engine::enumName(reason), object, message}.Send();
}

platform::QuilloraAnalytics& ModuleIdentity::AddVersion(platform::QuilloraAnalytics& event) const {
    return event.AddParam("module_ver", Version);
}

}  // namespace quillora::modules
