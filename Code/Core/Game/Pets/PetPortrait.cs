using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>The pet once more, for a window: a model that is drawn there is gone from the world.</summary>
internal sealed class PetPortrait
{
    private CPlayerNPC? _copy;

    public void Render(CPlayerNPC pet, _RECT rect)
    {
        if (_copy?.m_pLooksRef != pet.m_pLooksRef)
            Copy(pet);
        if (_copy is not { m_Chr: var model })
            return;
        model.PosSet(pet.Position()); // out of the camera's view its animation would stand still
        model.Tick(My3D.FRAME_SELFPLAY);
        model.PosSet(0, 0, 0);
        _copy.RenderInWindow(model, rect);
    }

    public void Release()
    {
        _copy?.Dispose();
        _copy = null;
    }

    private void Copy(CPlayerNPC pet)
    {
        Release();
        if (pet.m_pLooksRef is not { } looks)
            return;
        _copy = new CPlayerNPC();
        _copy.InitChr(looks);
        NpcsInView.SetNpcParts(_copy, looks);
        _copy.m_Chr.AniCurSet(ANI_NPC_BREATH, false, CPlayerBase.FLT_MIN, 0, true);
    }
}
