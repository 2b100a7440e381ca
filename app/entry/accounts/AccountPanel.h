#pragma once

#include "engine/world/Node.h"

class EntryField;
class ScaleButton;
class Value;

/// The maker's own accounts: a form to log in, with the accounts that this device knows, and one to register.
class AccountPanel : public Node {
public:
    AccountPanel();

private:
    void buildLogin();
    void buildRegistration();
    void showForm(Node* form);

    void login();
    void registerAccount();

    void pick(const Value& account);
    void openAccounts();
    void closeAccounts();

    Node* loginForm_;
    EntryField* account_;
    EntryField* password_;
    ScaleButton* arrow_;
    Node* accounts_ = nullptr;

    Node* registration_;
    EntryField* newAccount_;
    EntryField* newPassword_;
    EntryField* repeated_;
};
