/*
 * Declares the pieces that can fill the popup's middle: whole contents with one picture or text,
 * and parts that a composite stacks. All share one contract: Setup hands over the item and
 * manager, ConfigureUi applies them, and GetHeight tells the popup how much room is needed.
 * Heights are either fixed fields or measured from a label or icon, so they are read after
 * ConfigureUi.
 */
#pragma once

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "ui/widgets/rewarded/RewardedManager.h"

namespace quillora::widgets {

/// What the popup shows between its title and its buttons. An item may bring its own.
class RewardedPopupContentBase : public engine::Component {
public:
    virtual void Setup(const RewardedItem& item, RewardedManager& manager);
    // May run more than once for the same item, as a composite's parts are configured by their own
    // Setup and again by the composite. An override should therefore set values, not add to them.
    virtual void ConfigureUi() = 0;
    // Where it is measured, the result holds only once ConfigureUi has filled the label or icon.
    virtual float GetHeight() const = 0;

protected:
    virtual void SetRtHeight(float height);

    // A copy taken in Setup; later changes to the caller's item don't show here.
    RewardedItem _rewardedItem;
    // Empty until Setup, so ConfigureUi can't be called before it where the manager is used.
    engine::Ref<RewardedManager> _rewardedManager;

    REFLECT(RewardedPopupContentBase, (engine::Component))
};

/// A picture that says that there is no advertisement.
class RewardedPopupContentNoAds : public RewardedPopupContentBase {
public:
    // Needs neither item nor manager, since the height is a fixed field.
    void ConfigureUi() override { SetRtHeight(GetHeight()); }
    float GetHeight() const override { return _height; }

private:
    float _height = 134;

    REFLECT(RewardedPopupContentNoAds, (RewardedPopupContentBase), _height)
};

/// The item's picture.
class RewardedPopupContentSprite : public RewardedPopupContentBase {
public:
    void ConfigureUi() override;
    float GetHeight() const override { return _height; }

private:
    engine::Ref<engine::Image> _icon;
    float _height = 189;

    REFLECT(RewardedPopupContentSprite, (RewardedPopupContentBase), _icon, _height)
};

/// The item's picture and how many there will be.
class RewardedPopupContentSpriteCounted : public RewardedPopupContentSprite {
public:
    // Fills the counter, then leaves picture and height to the base class; the counter doesn't
    // change the height.
    void ConfigureUi() override;

private:
    engine::Ref<engine::RectTransform> _counterRoot;
    engine::Ref<engine::Label> _counterText;
    float _minWidth = 38, _offsets = 16;

    REFLECT(RewardedPopupContentSpriteCounted, (RewardedPopupContentSprite), _counterRoot, _counterText, _minWidth,
            _offsets)
};

/// The item's description.
class RewardedPopupContentText : public RewardedPopupContentBase {
public:
    void ConfigureUi() override;
    // Grows with the text: a label 60 high with offsets of 10 and 14 gives 84.
    float GetHeight() const override { return _text->preferredSize().y + _offsetTop + _offsetBottom; }

private:
    engine::Ref<engine::Label> _text;
    float _offsetTop = 0, _offsetBottom = 0;

    REFLECT(RewardedPopupContentText, (RewardedPopupContentBase), _text, _offsetTop, _offsetBottom)
};

/// One of the pieces that a composite stacks. Its offsets count when it is the first or the last.
class RewardedPopupContentPart : public RewardedPopupContentBase {
public:
    virtual float GetOffsetTop() const { return 0; }
    virtual float GetOffsetBottom() const { return 0; }

    REFLECT(RewardedPopupContentPart, (RewardedPopupContentBase))
};

// The item's picture as a part, with a counter over its own background when the item asks for one.
class RewardedPopupContentPartSprite : public RewardedPopupContentPart {
public:
    void ConfigureUi() override;
    float GetHeight() const override;
    float GetOffsetTop() const override { return _offset; }
    float GetOffsetBottom() const override { return _offset; }

private:
    engine::Ref<engine::Image> _icon, _countedBackground;
    engine::Ref<engine::RectTransform> _counterRoot;
    engine::Ref<engine::Label> _counterText;
    // _countedHeight replaces the icon's own height when the counter is shown; _offset serves as
    // both top and bottom.
    float _offset = 32, _counterMinWidth = 38, _counterOffsets = 16, _countedHeight = 125;

    REFLECT(RewardedPopupContentPartSprite, (RewardedPopupContentPart), _icon, _countedBackground, _counterRoot,
            _counterText, _offset, _counterMinWidth, _counterOffsets, _countedHeight)
};

// The item's description as a part; its height is the label's alone, with the offsets left to the
// composite.
class RewardedPopupContentPartText : public RewardedPopupContentPart {
public:
    void ConfigureUi() override;
    float GetHeight() const override { return _text->preferredSize().y; }
    float GetOffsetTop() const override { return _offsetTop; }
    float GetOffsetBottom() const override { return _offsetBottom; }

private:
    engine::Ref<engine::Label> _text;
    float _offsetTop = 24, _offsetBottom = 32;

    REFLECT(RewardedPopupContentPartText, (RewardedPopupContentPart), _text, _offsetTop, _offsetBottom)
};

/// Parts, one below the other.
class RewardedPopupContentComposite : public RewardedPopupContentBase {
public:
    using Parts = std::vector<engine::Ref<RewardedPopupContentPart>>;

    using RewardedPopupContentBase::Setup;
    // Hands over the parts before the two-argument Setup lays them out. Calling that one alone on
    // a new composite leaves it without parts and with height 0.
    void Setup(const RewardedItem& item, RewardedManager& manager, Parts parts);
    void ConfigureUi() override;
    // The index just past the last part gives the end of the stack, bottom offset included.
    float GetHeight() const override { return TopOf(_parts.size()); }

private:
    /// Behind the last part that is the whole height.
    float TopOf(std::size_t part) const;

    // The gap between neighbours, used in place of their own offsets, which count only at the
    // outer ends.
    float _innerOffset = 24;
    // Filled at run time by Setup, and so left out of the reflected fields below.
    Parts _parts;

    REFLECT(RewardedPopupContentComposite, (RewardedPopupContentBase), _innerOffset)
};

}  // namespace quillora::widgets
