using commdef;

/// <summary>For the servers of mainland China, and for those who read simplified Chinese.</summary>
public sealed class ChinaLimitUI : LimitUI
{
    protected override bool allowed => Config.server is { is_china: true } || Setting.device?.lang == LANGUAGE_TYPE.LANG_CHS;
}
