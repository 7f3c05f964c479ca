#pragma once

#include "modules/multiplayer/GameContracts.h"
#include "net/Headers.h"

namespace quillora::multiplayer {

enum class ContentType { Json, Binary };

/// The headers that tell every server who asks.
class RequestHeadersBuilder {
public:
    static constexpr char ContentTypeJson[] = "application/json", ContentTypeBin[] = "application/octet-stream";

    RequestHeadersBuilder(std::string qaid, std::string quid, engine::Ref<IMultiplayerLocaleAdapter> localeAdapter)
        : _qaid(std::move(qaid)), _quid(std::move(quid)), _localeAdapter(std::move(localeAdapter)) {}

    const std::string& Qaid() const { return _qaid; }
    const std::string& Quid() const { return _quid; }
    /// An additional header takes the place of a common one. Those without a value are left out.
    net::Headers BuildHeaders(ContentType contentType, const net::Headers& additional) const;

private:
    const std::string _qaid, _quid;
    const engine::Ref<IMultiplayerLocaleAdapter> _localeAdapter;
};

}  // namespace quillora::multiplayer
