// The numbers stand in tables, settings and messages: no member may be moved or renumbered.

public enum PUBLISH_TYPE { NORMAL, SHENHE }

public enum LOGIN_METHOD { NONE, GUEST, ACCOUNT }

public enum SERVER_TYPE { NONE, ENTRANCE, GAME }

public enum NETWORK_ENV { NONE, CELLULAR, WIFI, OTHER }

public enum URL_SCHEME_METHOD { NONE, COUPON, INVITE, DATA_DUMP }

public enum NAME_ERROR
{
    NONE, CONTAINS_INVALID_SYMBOL, STARTS_WITH_NUMBER, CONTAINS_SPECIAL_WORD, CONTAINS_TOO_MUCH_SYMBOL,
    CONTAINS_SENSITIVE_WORD
}
