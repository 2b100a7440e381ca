#pragma once

#include "engine/world/Node.h"

#include <functional>

/// Presents a hero whom the player has just won: a flash, the hall of its kingdom, and the hero walking out of
/// a scroll. It changes nothing.
class RecruitAwardDlg : public Node {
public:
    /// `souls` above 0: the player had the hero already, and so many souls came in its place.
    RecruitAwardDlg(int64_t heroId, double souls, std::function<void()> closed = {});

private:
    void addScroll(int64_t heroId);
    void unveil(const std::string& voice);

    Node* hall_;
    Node* flash_;
    Node* title_;
    Node* scroll_;
    std::function<void()> closed_;
};
