#pragma once

#include "kit/UIView.h"

class GridList;

/// The player's letters, those that wait for an answer first. A tap opens one.
class MailsView : public UIView {
public:
    MailsView();

private:
    void drawMail(Node* card, size_t index);

    GridList* list_;
};
