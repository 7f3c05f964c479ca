// What the journal alone takes note of.
#include "platform/standin/Plugin.h"
#include "platform/standin/StandIn.h"

namespace quillora::platform::standin {

namespace {

using Text = const std::string&;

// The bodies can be empty because the wrapper made by Register writes the call to the journal. The
// parameter lists still count: a call with too many arguments, or with one of another kind, ends
// in an exception.
const Plugin analytics = Plugin(AndroidModule::Analytics)
                             .On("AnalyticsSendEvent", [](Text, Text) {})
                             .On("AnalyticsSetProperty", [](Text, Text) {})
                             .On("AnalyticsRemoveProperty", [](Text) {});
const Plugin metrics = Plugin(AndroidModule::MetricsPlugin)
                           .On("RegisterMetrics", [](Text) {})
                           .On("UnregisterMetric", [](Text) {})
                           .On("IncMetric", [](Text, Text) {})
                           .On("SetMetric", [](Text, Text) {})
                           .On("ResetMetrics", [] {});
// The exception is taken as a plain value, where the other two functions ask for text.
const Plugin crashlytics = Plugin(AndroidModule::Crashlytics)
                               .On("LogToFirebase", [](Text) {})
                               .On("SetFirebaseCustomValue", [](Text, Text) {})
                               .On("LogGameboxException", [](const engine::Value&) {});
// The fact is read again at each call and counts as false when absent. InstallUpdate answers false
// even when an update is said to be ready.
const Plugin appUpdate = Plugin(AndroidModule::AppUpdatePlugin)
                             .On("IsUpdateReadyToInstall", [] { return Fact("update_ready", false); })
                             .On("InstallUpdate", [] { return false; });

}  // namespace

}  // namespace quillora::platform::standin
