/*
 * Looks up a module's link by name in the settings object handed over through Init, and gives
 * neutral values when there is none.
 */
#include "net/ServerSettings.h"

#include <algorithm>

namespace quillora::net {

// Init must have set this before any lookup, as the methods use it unchecked.
engine::Ref<ServerSettingsScrObj> ServerSettings::_Instance;

engine::Ref<BaseServerLink> ServerSettingsScrObj::GetLinkObject(std::string_view moduleName) const {
    const auto found =
        std::find_if(_links.begin(), _links.end(), [&](const auto& link) { return link->ModuleName() == moduleName; });
    return found == _links.end() ? nullptr : *found;
}

std::string ServerSettings::GetLink(std::string_view moduleName) {
    const auto link = _Instance->GetLinkObject(moduleName);
    return link ? link->GetLink() : "";
}
int ServerSettings::GetTimeout(std::string_view moduleName) {
    const auto link = _Instance->GetLinkObject(moduleName);
    // Here -1 means no link, so callers must check before using it as a time.
    return link ? link->GetTimeout() : -1;
}
std::vector<int> ServerSettings::GetRequestDelays(std::string_view moduleName) {
    const auto link = _Instance->GetLinkObject(moduleName);
    return link ? link->GetRequestDelays() : std::vector<int>();
}

}  // namespace quillora::net
