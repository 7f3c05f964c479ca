#pragma once

namespace quillora::app {

struct SomethingWrongPopup {
    /// Not over a loading screen or another message.
    static void RequestToShowAlertPopup();
};

}  // namespace quillora::app
