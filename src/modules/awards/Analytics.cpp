/*
 * Builds one event for each call, adds its parameters and hands it to Send, which adds the
 * module's version and sends it off. No state is kept between calls. The last argument of Send
 * repeats the calling method's name by hand, so the two have to be renamed together.
 */
#include "modules/awards/Analytics.h"

namespace quillora::awards {

using platform::QuilloraAnalytics;

namespace {

constexpr std::int64_t BytesPerMegabyte = 1 << 20;

void Send(QuilloraAnalytics& event, std::string_view caller) {
    Analytics::Module.AddVersion(event).Send(false, caller);
}

}  // namespace

void Analytics::Open() {
    Send(QuilloraAnalytics::Create("g_awards_open"), "Open");
}

void Analytics::Action(AwardsActions action) {
    Send(QuilloraAnalytics::Create("g_awards_action").AddParam("action", action), "Action");
}

// Disk space is sent in whole megabytes, rounded down: 1,572,864 bytes divided by 1,048,576 give
// 1.
void Analytics::DownloadSuccess(std::int32_t uid, std::int32_t time1s, std::int64_t diskSpaceBytes) {
    Send(QuilloraAnalytics::Create("awards_download_success")
             .AddParam("uid", uid)
             .AddParam("time_1s", time1s)
             .AddParam("disk_space", diskSpaceBytes / BytesPerMegabyte),
         "DownloadSuccess");
}

void Analytics::DownloadError(std::int32_t uid, AwardsLoadFailReason reason, std::string_view message,
                              std::int32_t time1s) {
    Send(QuilloraAnalytics::Create("awards_download_error")
             .AddParam("uid", uid)
             .AddParam("reason", reason)
             .AddParam("time_1s", time1s)
             .AddParam("message", message),
         "DownloadError");
}

void Analytics::ToastShow(ToastType type) {
    Send(QuilloraAnalytics::Create("awards_toast_show").AddParam("type", type), "ToastShow");
}

}  // namespace quillora::awards
