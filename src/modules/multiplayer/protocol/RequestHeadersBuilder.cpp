/*
 * Builds the header list of a request from the common headers and the command's additional ones,
 * which replace those of the same name. The version and locale are read anew on each call, while
 * the two ids stay as constructed.
 */
#include "modules/multiplayer/protocol/RequestHeadersBuilder.h"

#include "engine/app/Application.h"
#include "modules/multiplayer/Constants.h"

namespace quillora::multiplayer {

net::Headers RequestHeadersBuilder::BuildHeaders(ContentType contentType, const net::Headers& additional) const {
    using Names = MultiplayerConstants::Headers;
    const std::string& version = engine::app().settings().version;
    net::Headers headers{
        {Names::ContentTypeHeader, contentType == ContentType::Json ? ContentTypeJson : ContentTypeBin},
        {Names::QuidHeader, _quid},
        {Names::QaidHeader, _qaid},
        {Names::VersionHeader, version},
        {Names::UserAgentHeader, _qaid + "/" + version},
        {Names::LocaleHeader, _localeAdapter->Locale()}};
    const auto isMissing = [](const auto& header) { return header.second.value_or("").empty(); };
    for (const auto& header : additional) {
        // Skipped before the erase below, so an additional header without a value can't remove the
        // common one.
        if (isMissing(header)) continue;
        std::erase_if(headers, [&](const auto& common) { return common.first == header.first; });
        headers.push_back(header);
    }
    // Common headers can lack a value too, and are left out rather than sent empty.
    std::erase_if(headers, isMissing);
    return headers;
}

}  // namespace quillora::multiplayer
