#include "platform/standin/Plugin.h"
#include "platform/standin/StandIn.h"

namespace quillora::platform::standin {

namespace {

const Plugin rate =
    Plugin(AndroidModule::Rate).On("RateInit", [] {}).On("RateDialogShow", [](const std::string&) { return false; });

}  // namespace

}  // namespace quillora::platform::standin
