#pragma once

#include "kit/UIView.h"

struct Mail;
template<class T>
class CardList;

/// The player's mails, those that wait for an answer first. A tap opens one.
class MailsView : public UIView {
public:
    MailsView();

private:
    CardList<Mail>* list_;
};
