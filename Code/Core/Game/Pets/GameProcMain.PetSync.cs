/*
 * Passes the state in m_Pet25 on to COffline2622Pet, first the extended values and then the main
 * ones. Without a pet it sends cleared values, and only while the HUD still has one out.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>
    /// Experience is in hundredths of a per cent, so 5700 of 10000 is 57%.
    /// </summary>
    private const int PetFullExperience = 10000;

    /// <summary>Shows the pet on its HUD as the server last told it.</summary>
    public void Pet2622Sync25()
    {
        if (m_Pet25 is { } pet)
        {
            COffline2622Pet.UpdateExt(
                pet.iMP, pet.iMPMax, pet.iAttack, pet.iDefense, pet.Res[0], [.. pet.ItemNum], [.. pet.ItemCount], [.. pet.ItemDur], pet.iNpcID, pet.Res);
            COffline2622Pet.Update(true, pet.szName, pet.iLevel, pet.iHP, pet.iHPMax, pet.iSat, pet.iExp100, PetFullExperience, (byte)pet.iMode);
        }
        else if (COffline2622Pet.State.Out)
        {
            COffline2622Pet.UpdateExt(0, 0, 0, 0, 0, null, null, null, -1, null);
            COffline2622Pet.Update(false, "", 0, 0, 0, 0, 0, 1, COffline2622Pet.MODE_DEFENCE);
        }
    }
}
