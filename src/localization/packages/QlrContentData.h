#pragma once

#include <string>
#include <vector>

#include "engine/base/Reflect.h"

namespace quillora::packages {

struct QlrContentCategory {
    std::string category;  ///< a folder's path below the package's; empty for that itself
    int count = 0;         ///< of its files

    REFLECT(QlrContentCategory, (), category, count)
};
struct QlrContentResource {
    std::string name;  ///< of which the hash is taken: the path without an ending
    std::string path;  ///< begins with "/"

    REFLECT(QlrContentResource, (), name, path)
};

/// What a package was made of.
struct QlrContentData {
    std::string package_name;
    bool compress = true;
    std::vector<QlrContentCategory> categories;
    std::vector<QlrContentResource> resources;

    REFLECT(QlrContentData, (), package_name, compress, categories, resources)
};

}  // namespace quillora::packages
