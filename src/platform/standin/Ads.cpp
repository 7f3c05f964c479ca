#include "platform/standin/Plugin.h"
#include "platform/standin/StandIn.h"

namespace quillora::platform::standin {

namespace {

const Plugin ads = Plugin(AndroidModule::Ads)
                       .On("SetAppScreen", [](const std::string&) {})
                       .On("GetLastAnrTimeInterval", [] { return Fact<std::int64_t>("seconds_since_anr", -1); })
                       .On("GetLastCrashTimeInterval", [] { return Fact<std::int64_t>("seconds_since_crash", -1); });

}  // namespace

}  // namespace quillora::platform::standin
