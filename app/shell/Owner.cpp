#include "shell/Owner.h"

#include "engine/world/Node.h"
#include "shell/Session.h"

Owner::Owner(Node* node)
    : kind_(Kind::Node)
    , node_(node) {}

Owner Owner::login() {
    return Owner(Kind::Login);
}

Owner Owner::program() {
    return Owner(Kind::Program);
}

bool Owner::present() const {
    return kind_ != Kind::Node || node_;
}

void Owner::whenOver(std::function<void()> end) const {
    if (kind_ == Kind::Login) Session::whenOver(std::move(end));
    if (kind_ == Kind::Node && node_) node_->whenGone(std::move(end));
}
