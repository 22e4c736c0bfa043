namespace Velquor.Core;

/// <summary>A small window whose buttons all ask for the next premium that the player owns. Nothing shows it: <see cref="COffline2622InfoColumn"/> has that button.</summary>
public sealed class CUIPremium25 : CQ7UIBase
{
    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK)
            return base.ReceiveMessage(sender, message);
        CGameProcedure.s_pProcMain?.PremiumNext25();
        return true;
    }
}
