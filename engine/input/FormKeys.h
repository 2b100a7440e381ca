#pragma once

/// What Tab and Enter do in every form, without a word from the form itself.
///
/// Its fields are those that can be tapped now, as one reads them. Its own button is the one that stands next
/// to the last field and was added last: "cancel" before "OK".
namespace FormKeys {

/// To the next field, or to the one before; round at the ends.
void pressTab(bool back = false);
/// Ends an entry and leads to the next field; after the last one, the form's own button is pressed.
void pressEnter();

} // namespace FormKeys
