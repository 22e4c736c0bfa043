/*
 * Moves the face and hair of the character being created through the numbered variants that exist
 * for its race. BindLooks finds the four arrows during Load, and StepLooks then gets the clicks
 * that ReceiveMessage passes on, ignoring any sender that is not one of them. The chosen numbers
 * live in the player's m_InfoExt, and InitFace or InitHair runs only after a number has really
 * changed.
 */
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// Face and hair.
public sealed partial class CUICharacterCreate
{
    private const int UsualLastFace = 3, UsualLastHair = 2, MostVariants = 20;

    public CQ7UIButton? m_pBtn_Face_Left, m_pBtn_Face_Right, m_pBtn_Hair_Left, m_pBtn_Hair_Right;

    /// <summary>The number of the last face or hair that the content has for the player's race.</summary>
    public static int Offline2622LastIndex(int part, int otherwise)
    {
        // The template comes from the table row of the player's race, so a race without a row or a
        // part without a name falls back to the caller's number.
        if (!CGameProcCharacterSelect.ChrSelectSceneActive || CGameBase.s_pPlayer is not { } player
            || CGameBase.s_pTbl_UPC_Looks.Find((uint)player.m_InfoBase.eRace)?.szPartFNs[part] is not { Length: > 0 } template)
            return otherwise;
        // Counting stops at the first gap: with files 0, 1, 2 and 4 the count is 3 and the last
        // index 2.
        var count = Enumerable.Range(0, MostVariants).TakeWhile(number => Exists(CPlayerBase.NumberedPartFile(template, number))).Count();
        return count > 0 ? count - 1 : otherwise;

        static bool Exists(string file) => FileIO.Exists(file) || FileIO.Exists(Path.ChangeExtension(file, ".q7cskins"));
    }

    private static bool Change(ref int number, int wanted)
    {
        var changes = number != wanted;
        number = wanted;
        return changes;
    }

    private void BindLooks()
    {
        m_pBtn_Face_Left = Bind<CQ7UIButton>("btn_face_left");
        m_pBtn_Face_Right = Bind<CQ7UIButton>("btn_face_right");
        m_pBtn_Hair_Left = Bind<CQ7UIButton>("btn_hair_left");
        m_pBtn_Hair_Right = Bind<CQ7UIButton>("btn_hair_right");
    }

    private void StepLooks(CQ7UIBase sender)
    {
        var info = Player.m_InfoExt;
        var faceStep = sender == m_pBtn_Face_Left ? -1 : sender == m_pBtn_Face_Right ? 1 : 0;
        var hairStep = sender == m_pBtn_Hair_Left ? -1 : sender == m_pBtn_Hair_Right ? 1 : 0;
        // At face 0 the left arrow gives -1, which is clamped back to 0, so Change returns false
        // and InitFace is not run.
        if (faceStep != 0 && Change(ref info.iFace, Math.Clamp(info.iFace + faceStep, 0, Offline2622LastIndex(PART_POS_FACE, UsualLastFace))))
            Player.InitFace();
        if (hairStep != 0 && Change(ref info.iHair, Math.Clamp(info.iHair + hairStep, 0, Offline2622LastIndex(PART_POS_HAIR_HELMET, UsualLastHair))))
            Player.InitHair();
    }
}
