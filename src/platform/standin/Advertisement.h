#pragma once

#include <functional>

#include "engine/object/RefReader.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"

namespace quillora::platform::standin {

/// A full-screen test advertisement, which can be closed when its countdown is over.
class Advertisement : public engine::Component {
public:
    struct Reactions {
        std::function<void()> clicked, completed, closed;
    };
    static void Show(const std::string& caption, int seconds, Reactions reactions);

protected:
    void onUpdate() override;

private:
    engine::Ref<engine::Label> _caption, _countdown;
    engine::Ref<engine::Button> _picture, _close;
    double _until = 0;
    Reactions _reactions;

    REFLECT(Advertisement, (engine::Component), _caption, _countdown, _picture, _close)
};

/// A test banner along an edge of the screen. Lengths are pixels.
class Banner : public engine::Component {
public:
    void Place(const std::string& caption, bool atTop, int height, int inset);

private:
    engine::Ref<engine::RectTransform> _strip;
    engine::Ref<engine::Label> _caption;

    REFLECT(Banner, (engine::Component), _strip, _caption)
};

}  // namespace quillora::platform::standin
