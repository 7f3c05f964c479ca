/*
 * Writes each kind of fallback as one JSON-shaped line headed by its code, where a doubled brace
 * in the format prints as one.
 */
#include "core/app/FallbackData.h"

namespace quillora::core {

std::string StorageFallbackData::ToString() const {
    // Required 500 and available 120 give {"Code": 10001,"Available":120,"Required":500}.
    return fmt::format(R"({{"Code": {},"Available":{},"Required":{}}})", Code(), AvailableSpace, RequiredStorageSpace);
}
std::string NetworkFallbackData::ToString() const {
    return fmt::format(R"({{"Code": {}}})", Code());
}
std::string ExceptionFallbackData::ToString() const {
    return fmt::format(R"({{"Code": {},"Message":"{}"}})", Code(), Exception);
}
std::string MessageFallbackData::ToString() const {
    return fmt::format(R"({{"Code": {},"Message":"{}"}})", Code(), Message);
}
std::string ServerFallbackData::ToString() const {
    return fmt::format(R"({{"Code": {},"Message":"{}","ServerCode":{},"Url":"{}"}})", Code(), Message, ServerCode, Url);
}

}  // namespace quillora::core
