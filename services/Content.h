#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "services/HttpServer.h"

namespace services {

/// The files that the services have to give, as they are at the moment.
class Content {
public:
    /// The first folder that has a file wins. After them come the pools of levels and the events' packages.
    explicit Content(std::vector<std::filesystem::path> folders);
    /// None also for a name that leads out of the folders.
    std::optional<std::string> read(const std::string& name) const;
    /// Another one for every other content.
    static std::string tagOf(const std::string& content);

private:
    std::vector<std::filesystem::path> _folders;
};

// What each service answers. `hosts` are the addresses from which clients download files.
using Hosts = std::vector<std::string>;

/// The hosts for remote resources.
HttpAnswer answerCoord(const Hosts& hosts);
/// Which of the resources that a client names, with the tags of its versions, are others now: the files in
/// "resources/".
HttpAnswer answerResources(const Content& content, const HttpRequest& request);

/// The catalog in the language that the client asks for, unless it has that one. Each renewal gives all levels another
/// version.
HttpAnswer answerCatalog(const Content& content, const HttpRequest& request, const Hosts& hosts, int renewals);
/// A file of a content host.
HttpAnswer answerFile(const Content& content, const std::string& name, int renewals);

}  // namespace services
