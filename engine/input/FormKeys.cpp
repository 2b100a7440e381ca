#include "engine/input/FormKeys.h"

#include "engine/input/TextBox.h"
#include "engine/pictures/Label.h"
#include "engine/world/SceneQuery.h"
#include "engine/world/Touch.h"

#include <algorithm>

namespace {

/// Neither the mouse's number nor a finger's.
constexpr int Key = -1;

void goOn(const TextBox* field, bool back) {
    std::vector<TextBox*> fields = SceneQuery::boxes();
    if (back) std::ranges::reverse(fields);
    if (fields.empty()) return;
    auto at = std::ranges::find(fields, field);
    bool more = at != fields.end() && at + 1 != fields.end();
    (more ? at[1] : fields.front())->beginEntry();
}

/// Something with words on it to tap.
bool isButton(const Node* node) {
    auto isLabel = [](const Ref<Node>& child) { return dynamic_cast<const Label*>(child.get()); };
    return node->touchEnabled() && !dynamic_cast<const TextBox*>(node) &&
           std::ranges::any_of(node->children(), isLabel);
}

/// Where to tap it.
std::optional<Vec2> ownButton(const TextBox* field) {
    for (const Node* form = field->parent(); form; form = form->parent())
        for (auto child = form->children().rbegin(); child != form->children().rend(); ++child)
            if (isButton(child->get()))
                if (auto point = SceneQuery::reach(child->get())) return point;
    return {};
}

} // namespace

void FormKeys::pressTab(bool back) {
    goOn(TextBox::active(), back);
}

void FormKeys::pressEnter() {
    Handle<TextBox> field = TextBox::active();
    if (!field) return;
    field->pressReturn();
    // The input method took the key for what it composes, or the form has gone or led on by itself.
    if (!field || TextBox::active()) return;
    std::vector<TextBox*> fields = SceneQuery::boxes();
    if (fields.empty() || fields.back() != field.get()) return goOn(field.get(), false);
    if (auto point = ownButton(field.get())) {
        Touches::began(*point, Key);
        Touches::ended(*point, Key);
    }
}
