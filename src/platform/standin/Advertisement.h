#pragma once

#include "engine/object/RefReader.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "platform/ads/IAdsManager.h"

namespace quillora::platform::standin {

/// A full-screen test advertisement. It is `completed` when its countdown is over, and can then be closed.
class Advertisement : public engine::Component {
public:
    static Advertisement& Show(const std::string& caption, int seconds, AdStateEventHandler tell);

protected:
    void onCreated() override;
    void onUpdate() override;

private:
    void Leave();

    engine::Ref<engine::Label> _title, _caption, _countdown;
    engine::Ref<engine::Button> _picture, _close;
    double _until = 0;
    AdStateEventHandler _tell;
    bool _vanishes = false;  // without a word, at the end of its countdown

    REFLECT(Advertisement, (engine::Component), _title, _caption, _countdown, _picture, _close)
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
