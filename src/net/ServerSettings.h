#pragma once

#include "engine/assets/Asset.h"

namespace quillora::net {

/// Where a module finds its server.
class BaseServerLink : public engine::Settings {
public:
    virtual std::string ModuleName() const = 0;
    virtual std::string GetLink() const = 0;
    virtual int GetTimeout() const = 0;                     ///< of a request, in seconds
    virtual std::vector<int> GetRequestDelays() const = 0;  ///< before each repetition, in seconds

    REFLECT(BaseServerLink, (engine::Settings))
};

/// The links of all modules.
class ServerSettingsScrObj : public engine::Settings {
public:
    /// The first of that name; none when there is none. Letter case counts.
    engine::Ref<BaseServerLink> GetLinkObject(std::string_view moduleName) const;

private:
    std::vector<engine::Ref<BaseServerLink>> _links;

    REFLECT(ServerSettingsScrObj, (engine::Settings), _links)
};

/// The way to the links from anywhere, once the application has handed them over.
class ServerSettings {
public:
    static void Init(ServerSettingsScrObj& instance) { _Instance = &instance; }

    /// As the module's own class of link. None without a link, and an error when it is of another class.
    template <class Link>
    static engine::Ref<Link> GetLinkObject(std::string_view moduleName) {
        const auto link = _Instance->GetLinkObject(moduleName);
        return link ? &dynamic_cast<Link&>(*link) : nullptr;
    }
    // Nothing, or -1, without a link.
    static std::string GetLink(std::string_view moduleName);
    static int GetTimeout(std::string_view moduleName);
    static std::vector<int> GetRequestDelays(std::string_view moduleName);

private:
    static engine::Ref<ServerSettingsScrObj> _Instance;
};

}  // namespace quillora::net
