#include "kit/buttons/CheckBox.h"

#include "engine/pictures/Sprite.h"
#include "kit/Place.h"

namespace {

Ref<Node> orCommon(Ref<Node> picture, const char* name) {
    if (picture) return picture;
    return make<Sprite>(commonImage(name));
}

} // namespace

CheckBox::CheckBox(Changed changed, Ref<Node> unchecked, Ref<Node> checked)
    : uncheckedPicture_(orCommon(std::move(unchecked), "btn_20_unchecked.png"))
    , checkedPicture_(orCommon(std::move(checked), "btn_20_checked.png"))
    , changed_(std::move(changed)) {
    setSize({uncheckedPicture_->size().width * uncheckedPicture_->scaleX(),
             uncheckedPicture_->size().height * uncheckedPicture_->scaleY()});
    for (const Ref<Node>& picture : {uncheckedPicture_, checkedPicture_}) {
        addChild(picture);
        place(picture.get(), middleOf(this), Center);
    }
    setChecked(false);
    whenTapped([this] {
        setChecked(!checked_);
        if (auto changed = changed_) changed(checked_);
    });
}

void CheckBox::setChecked(bool checked) {
    checked_ = checked;
    checkedPicture_->setVisible(checked);
    uncheckedPicture_->setVisible(!checked);
}
