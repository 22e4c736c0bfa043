namespace Velquor.Core;

public sealed partial class CCountableItemEditDlg : CQ7UIBase;
