#include "entry/accounts/AccountPanel.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "engine/pictures/Sprite.h"
#include "entry/AccountService.h"
#include "entry/accounts/AccountListView.h"
#include "entry/accounts/EntryField.h"
#include "entry/accounts/SavedAccounts.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/buttons/ScaleButton.h"
#include "kit/dialogs/Toast.h"
#include "shell/ManagerUI.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr Size PanelSize = {560, 430};
constexpr double Middle = PanelSize.width / 2;
constexpr size_t NameMax = 12;

constexpr Vec2 AccountPlace = {Middle, 268};
constexpr double RowHeight = 64;
constexpr size_t RowsSeen = 4;

bool isPlain(const std::string& text) {
    return std::ranges::all_of(text, [](unsigned char each) { return each < 0x80 && isalnum(each); });
}

/// Without those of phones' own logins.
std::vector<Value> accountsBut(const std::string& accountId) {
    std::vector<Value> accounts;
    std::ranges::copy_if(SavedAccounts::all(), std::back_inserter(accounts), [&](const Value& account) {
        return account["accountId"].isText() && account["accountId"].text() != accountId;
    });
    return accounts;
}

EntryField* addField(Node* form, Vec2 point, int hint, EntryField::Kind kind) {
    return place(form->add<EntryField>(text("LoginText", hint), kind), point);
}

void addButton(Node* form, Vec2 point, const char* look, int words, Button::Tapped tapped) {
    form->add<MenuButton>(ButtonLook(look, {180, 66}), std::move(tapped), text("LoginText", words))
        ->setPosition(point);
}

} // namespace

AccountPanel::AccountPanel() {
    setAnchor(Center);
    setSize(PanelSize);
    onTouch([](const Touch&) { return true; });
    place(add<NinePatch>(commonImage("dlg_bg_13.png"), PanelSize), middleOf(this));
    place(add<Sprite>(commonImage("login/logo_ferrow.png")), {Middle, PanelSize.height - 62})->setScale(0.5);
    buildLogin();
    buildRegistration();
    registration_->setVisible(false);
}

void AccountPanel::buildLogin() {
    loginForm_ = add<Node>();
    account_ = addField(loginForm_, AccountPlace, 1, EntryField::Open);
    password_ = addField(loginForm_, {Middle, 194}, 2, EntryField::Secret);
    arrow_ = account_->add<ScaleButton>("arrow_11.png", [this] { openAccounts(); });
    arrow_->setPosition(account_->size().width - 32, account_->size().height / 2);
    addButton(loginForm_, {Middle - 110, 92}, "btn_1", 23, [this] { showForm(registration_); });
    addButton(loginForm_, {Middle + 110, 92}, "btn_2", 22, [this] { login(); });

    SavedAccounts::load();
    std::vector<Value> known = accountsBut("");
    arrow_->setVisible(known.size() > 1);
    if (!known.empty()) pick(known.front());
}

void AccountPanel::buildRegistration() {
    registration_ = add<Node>();
    newAccount_ = addField(registration_, {Middle, 283}, 1, EntryField::Open);
    newPassword_ = addField(registration_, {Middle, 217}, 2, EntryField::Secret);
    repeated_ = addField(registration_, {Middle, 151}, 3, EntryField::Secret);
    addButton(registration_, {Middle - 110, 73}, "btn_1", 24, [this] { showForm(loginForm_); });
    addButton(registration_, {Middle + 110, 73}, "btn_2", 23, [this] { registerAccount(); });
}

void AccountPanel::showForm(Node* form) {
    loginForm_->setVisible(form == loginForm_);
    registration_->setVisible(form == registration_);
    // The button that leads back lies under the finger.
    ManagerUI::outlastDoubleTap(form);
}

void AccountPanel::login() {
    std::string account = account_->text(), password = password_->text();
    if (account.empty() || password.empty()) return Toast::show(text("LoginText", 6));
    if (!isPlain(account + password)) return Toast::show(text("LoginText", 31));
    AccountService::accountLogin(account, password);
}

void AccountPanel::registerAccount() {
    std::string account = newAccount_->text(), password = newPassword_->text();
    if (account.empty() || password.empty()) return Toast::show(text("LoginText", 6));
    if (password != repeated_->text()) return Toast::show(text("LoginText", 7));
    if (!isPlain(account + password)) return Toast::show(text("LoginText", 31));
    if (account.size() > NameMax) return Toast::show(fill(text("LoginText", 36), {NameMax}));
    AccountService::registAccount(account, password);
}

void AccountPanel::pick(const Value& account) {
    account_->setText(account["accountId"].toText());
    password_->setText(account["passwd"].toText());
}

void AccountPanel::openAccounts() {
    closeAccounts();
    std::vector<Value> others = accountsBut(account_->text());
    arrow_->setVisible(accountsBut("").size() > 1);
    if (!arrow_->visible()) return;

    double width = account_->size().width;
    double height = RowHeight * static_cast<double>(std::min(others.size(), RowsSeen));
    accounts_ = place(loginForm_->add<Node>(), AccountPlace - Vec2{width / 2, account_->size().height / 2});
    auto* bar = accounts_->add<Button>([this] { closeAccounts(); });
    bar->setSize(account_->size());
    bar->setPosition(middleOf(bar));
    place(bar->add<Sprite>(commonImage("login/accountbg.png")), middleOf(bar));
    place(bar->add<Label>(account_->text(), 25, Hue::Gold), {22, bar->size().height / 2}, Left);
    place(bar->add<Sprite>(commonImage("arrow_12.png")), {width - 32, bar->size().height / 2});

    auto* ground = accounts_->add<NinePatch>(commonImage("info_bg_75.png"), Size{width + 12, height + 12});
    place(ground, {width / 2, 0}, Top)->onTouch([](const Touch&) { return true; });
    accounts_->add<AccountListView>(
        Rect{0, -height - 6, width, height}, others,
        [this](const Value& account) {
            closeAccounts();
            pick(account);
        },
        [this](const Value& account) {
            SavedAccounts::remove(account["accountId"]);
            openAccounts();
        });
    // They are closed where they were opened, and after one was forgotten the next lies under the finger.
    ManagerUI::outlastDoubleTap(accounts_);
}

void AccountPanel::closeAccounts() {
    if (accounts_) accounts_->remove();
    accounts_ = nullptr;
}
