#pragma once

/// Opens the doors to what players have to do with each other: mails, the chat, the hall of fame.
void setSocialDoors();
