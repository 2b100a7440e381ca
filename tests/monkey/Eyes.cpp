#include "tests/monkey/Eyes.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Scene.h"
#include "kit/UIView.h"
#include "kit/buttons/Button.h"
#include "kit/dialogs/Dialog.h"
#include "shell/UIDirector.h"

#include <cmath>
#include <cxxabi.h>

namespace {

constexpr size_t MostNodes = 20000;

std::string nameOf(const Node* screen) {
    auto* view = dynamic_cast<const UIView*>(screen);
    return view ? view->name() : Eyes::kind(screen);
}

/// The first text, or the first picture, on a node and all above it.
std::string find(const Node* node, bool text) {
    if (auto* label = text ? dynamic_cast<const Label*>(node) : nullptr) return label->text();
    if (auto* sprite = text ? nullptr : dynamic_cast<const Sprite*>(node); sprite && !sprite->empty()) {
        const std::string& path = sprite->frame().texture->name();
        return path.substr(path.rfind('/') + 1);
    }
    for (const Ref<Node>& child : node->children()) {
        if (!child->visible()) continue;
        if (std::string found = find(child.get(), text); !found.empty()) return found;
    }
    return {};
}

bool canBeDrawn(const Node* node) {
    return std::isfinite(node->position().x + node->position().y + node->scaleX() + node->scaleY() +
                         node->rotation() + node->size().width + node->size().height);
}

} // namespace

Eyes::Eyes() {
    Node* scene = Scene::running();
    if (!scene) return;
    Node* screen = UIDirector::getTopUI();
    place = nameOf(screen ? screen : scene);
    if (screen) addDialogs(screen);
    addDialogs(scene);

    struct Branch {
        Node* node;
        bool seen;
    };
    std::vector<Branch> branches = {{scene, true}};
    for (size_t i = 0; i < branches.size(); ++i) {
        auto [node, seen] = branches[i];
        seen = seen && node->visible() && node->opacity() > 0;
        if (!canBeDrawn(node)) fault = words(node) + " has no place";
        if (seen && node->touchEnabled() | (dynamic_cast<Button*>(node) != nullptr))
            touchable.push_back(node);
        else if (seen && (dynamic_cast<Label*>(node) || dynamic_cast<Sprite*>(node)))
            painted.push_back(node);
        for (size_t n = 0; n < node->children().size(); ++n) {
            Node* child = node->children()[n].get();
            if (child->parent() != node || !child->running()) fault = words(child) + " hangs loose";
            if (n > 0 && child->z() < node->children()[n - 1]->z())
                fault = words(child) + " stands out of order";
            branches.push_back({child, seen});
        }
        if (branches.size() > MostNodes) {
            fault = "more things than anybody can see";
            return;
        }
    }
}

void Eyes::addDialogs(const Node* on) {
    for (const Ref<Node>& child : on->children()) {
        if (!child->visible() || !dynamic_cast<const Dialog*>(child.get())) continue;
        std::string dialog = ", " + kind(child.get());
        if (dialog != ", NetErrorDlg" && !place.ends_with(dialog)) place += dialog;
    }
}

std::string Eyes::kind(const Node* node) {
    char* name = abi::__cxa_demangle(typeid(*node).name(), nullptr, nullptr, nullptr);
    std::string kind = name ? name : "?";
    free(name);
    return kind.substr(kind.rfind(':') + 1);
}

std::string Eyes::words(const Node* node) {
    for (bool text : {true, false})
        if (std::string found = find(node, text); !found.empty()) return found;
    return kind(node);
}
