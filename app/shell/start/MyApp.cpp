#include "shell/start/MyApp.h"

#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "engine/world/Scene.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"
#include "shell/phone/GameService.h"
#include "shell/start/GameParam.h"

namespace {

/// Outlives everything that might still unbind when the program ends.
Listeners& listeners() {
    static Listeners& all = *new Listeners;
    return all;
}

void enterFirstScene() {
    if (GameService::platform() == "windows" && Settings::on("simulator"))
        MyApp::enterScene("SimulatorScene");
    else
        MyApp::enterNotice();
}

} // namespace

void MyApp::run() {
    loadLoginGlobals();
    GameParam::init("self_client", enterFirstScene);
}

void MyApp::enterNotice() {
    loadLoginGlobals();
    enterScene("NoticeScene", 0.6);
}

void MyApp::enterLogin() {
    loadLoginGlobals();
    enterScene("LoginScene");
}

void MyApp::enterScene(std::string_view name, double fadeSeconds) {
    Ref<Node> made = Doors::make(name);
    auto* scene = dynamic_cast<Scene*>(made.get());
    if (scene) {
        if (fadeSeconds == 0) ManagerUI::keepDark(scene);
        return Scene::show(Ref<Scene>(scene), fadeSeconds);
    }
    if (made) Log::error("The door to " + std::string(name) + " leads to no scene");
}

ListenerId MyApp::addEventListener(const Owner& owner, std::string_view name, EventListener listener) {
    auto id = std::make_shared<ListenerId>();
    *id = listeners().add(name, [owner, id, listener = std::move(listener)](Event& event) {
        if (owner.present())
            listener(event);
        else
            removeEventListener(*id);
    });
    owner.whenOver([id] { removeEventListener(*id); });
    return *id;
}

void MyApp::removeEventListener(ListenerId id) {
    listeners().remove(id);
}

void MyApp::dispatchEvent(Event event) {
    listeners().dispatch(event);
}
