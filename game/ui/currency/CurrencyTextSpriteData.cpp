/*
 * Asks SpriteOf for the cash, ticket and coin sprites; the others already have fixed names when
 * the struct is made.
 */
#include "game/ui/currency/CurrencyTextSpriteData.h"

namespace ui {

void CurrencyTextSpriteData::Initialize() {
    cashSpriteData.SetSpriteIndexOrName(InlineTextSpriteData::SpriteOf(CurrencyType::RealCurrency));
    ticketSpriteData.SetSpriteIndexOrName(InlineTextSpriteData::SpriteOf(CurrencyType::TicketCurrency));
    coinSpriteData.SetSpriteIndexOrName(InlineTextSpriteData::SpriteOf(CurrencyType::VirtualCurrency));
}

}
