namespace Velquor.Core;

/// <summary>Asks whether the player's stall is to sell or to buy.</summary>
public sealed class CUIStoreSelect25 : CUIBuyStoreWindow
{
    public const string UsualBuyLabel = "Buying Merchant";

    /// <summary>What stands over buying merchants: the caption of the button for them.</summary>
    public string m_szBuyLabel = UsualBuyLabel;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        F("btn_dayprice")?.SetVisible(false);
        ReadBuyLabel();
        return true;
    }

    public override void ReapplyLanguage(int oldLanguage)
    {
        base.ReapplyLanguage(oldLanguage);
        ReadBuyLabel();
    }

    protected override bool OnButton(string id)
    {
        if (id is not ("btn_sell" or "btn_buy" or "btn_close"))
            return false;
        Leave();
        if (id != "btn_close")
            BuyStore25.Send(id == "btn_sell" ? Packets.MERCHANT_OPEN : BuyStore25.OPEN);
        return true;
    }

    // A caption stands in the button itself, or in each of its looks.
    private void ReadBuyLabel()
    {
        if (F("btn_buy") is not { } button)
            return;
        m_szBuyLabel = button.m_Children.Concat(button.m_Children.SelectMany(look => look.m_Children)).OfType<CQ7UIString>()
            .Select(text => text.m_szString).LastOrDefault(text => text.Length > 0) ?? m_szBuyLabel;
    }
}
