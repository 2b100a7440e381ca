#include "shell/Owner.h"

#include "engine/world/Node.h"
#include "shell/Session.h"

Owner::Owner(Node* node)
    : kind_(Kind::Node)
    , node_(node) {}

Owner Owner::login() {
    Owner owner(Kind::Login);
    owner.login_ = Session::number();
    return owner;
}

Owner Owner::program() {
    return Owner(Kind::Program);
}

bool Owner::present() const {
    switch (kind_) {
    case Kind::Node: return bool(node_);
    case Kind::Login: return login_ == Session::number();
    case Kind::Program: break;
    }
    return true;
}

void Owner::whenOver(std::function<void()> end) const {
    if (kind_ == Kind::Login) Session::whenOver(std::move(end));
    if (kind_ == Kind::Node && node_) node_->whenGone(std::move(end));
}
