#pragma once

#include "net/Headers.h"
#include "platform/app/INimboAppController.h"
#include "platform/config/NimboAbController.h"

namespace kelda::vexa {

/// What requests to the catalog server say of the device and the player.
class CatalogsHeadersHelper {
public:
    /// Notes what stays the same until the game ends.
    CatalogsHeadersHelper(const quillora::platform::INimboAppInfo& app,
                          engine::Ref<quillora::platform::INimboAbController> abController);

    /// `etag` is that of the catalog that the device has; empty for none.
    quillora::net::Headers GetHeaders(const std::string& locale, const std::string& etag) const;
    quillora::net::Headers GetBaseHeaders() const;

    /// Asks for level files of that quality whatever the device is.
    std::optional<int> ForcedQuality;

private:
    quillora::net::Headers _persistentHeaders;
    engine::Ref<quillora::platform::INimboAbController> _abController;
};

}  // namespace kelda::vexa
